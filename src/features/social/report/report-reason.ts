import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';
import { both, type Both } from '../../../core/text/language';

/** Why somebody is reported, in the order in which it is offered. */
export const ReportReason = enumeration('ReportReason', {
  harassment: 'harassment',
  spam: 'spam',
  cheating: 'cheating',
  inappropriateName: 'inappropriate_name',
  other: 'other',
});
export type ReportReason = OneOf<typeof ReportReason>;

const labels: Readonly<Record<ReportReason, Both>> = {
  harassment: both('Harassment or threats', 'Pelecehan atau ancaman'),
  spam: both('Spam or advertising', 'Spam atau iklan'),
  cheating: both('Cheating in matches', 'Curang di pertandingan'),
  inappropriateName: both('Offensive name or picture', 'Nama atau foto kasar'),
  other: both('Something else', 'Hal lain'),
};

export const reportReasonLabel = (reason: ReportReason): Both => labels[reason];
