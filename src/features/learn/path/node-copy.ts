import {
  flagIcon,
  flashlightOnIcon,
  helpIcon,
  menuBookIcon,
  trophyIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import type { NodeKind } from '../../../core/models/learn';
import { both, type Both } from '../../../core/text/language';
import type { LearnAssessment, LearnLesson, NodeState } from './learn-overview';
import type { PathNode } from './path-nodes';

export const nodeIcons: Readonly<Record<NodeKind, IconSource>> = {
  lesson: menuBookIcon,
  checkpoint: flagIcon,
  testOut: flashlightOnIcon,
  exam: trophyIcon,
  unknown: helpIcon,
};

/** How much there is to do. */
export function nodeSummaryLine({ lesson, assessment }: PathNode): Both {
  if (lesson) return lessonSummary(lesson);
  return assessment ? assessmentSummary(assessment) : both('', '');
}

function lessonSummary({ stepCount, estimatedMinutes, progress }: LearnLesson): Both {
  const [en, id] = progress?.masteredViaTestOut
    ? ['Cleared by test-out', 'Tuntas lewat test-out']
    : [`${stepCount} steps`, `${stepCount} langkah`];
  if (estimatedMinutes <= 0) return both(en, id);
  return both(`${en} · ${estimatedMinutes} min`, `${id} · ${estimatedMinutes} mnt`);
}

function assessmentSummary({ questionCount, passingScore, attempt }: LearnAssessment): Both {
  const en = `${questionCount} questions · pass ${passingScore}%`;
  const id = `${questionCount} soal · lulus ${passingScore}%`;
  if (!attempt?.passed || attempt.bestScore === null) return both(en, id);
  const { bestScore } = attempt;
  return both(`${en} · best score ${bestScore}%`, `${id} · nilai terbaik ${bestScore}%`);
}

export const testOutOffer = ({ passingScore }: LearnAssessment): Both =>
  both(
    `Optional · score ${passingScore}% and every lesson in the unit counts as done`,
    `Opsional · capai ${passingScore}% dan semua pelajaran di bab ini langsung tuntas`,
  );

export function nodeStartLabel({ lesson, state }: PathNode): Both {
  const { completedStepCount = 0, masteredViaTestOut = false } = lesson?.progress ?? {};
  if (completedStepCount === 0 || masteredViaTestOut) return both('Start', 'Mulai');
  return state.status === 'done' ? both('Do it again', 'Ulangi') : both('Resume', 'Lanjutkan');
}

export const examOffer = ({ passingScore }: LearnAssessment): Both =>
  both(
    `Score ${passingScore}% and everything before this exam counts as done`,
    `Capai ${passingScore}% dan semua yang ada sebelum ujian ini langsung tuntas`,
  );

/** Null when the learner may begin. */
export function nodeLockText({ status, blockedByTitle }: NodeState): Both | null {
  if (status !== 'locked') return null;
  if (!blockedByTitle) return both('Locked', 'Terkunci');
  return both(`Complete "${blockedByTitle}" first`, `Selesaikan "${blockedByTitle}" dulu`);
}
