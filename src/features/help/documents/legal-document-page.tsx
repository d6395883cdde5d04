/*
 * Puts the privacy, terms and refund pages on one shared page that differs only by slug. It
 * fetches the document in the reader's language with the operator's names filled in, and hands it
 * to the reader component. Below the last section stands a card for questions, which offers either
 * an email link or the feedback page.
 */
import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { feedbackIcon, mailIcon, sendIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useRouter } from '../../../core/router/context';
import { useText, useUiLocale } from '../../../core/text/language';
import { DocumentReader } from './document-reader';
import { legalDocument, type LegalDocSlug } from './legal-document';
import { operatorName, supportAddress, supportEmail } from './operator';

import styles from './documents.module.css';

export const PrivacyPage = () => <LegalDocumentPage slug="privacy" />;
export const TermsPage = () => <LegalDocumentPage slug="terms" />;
export const RefundPage = () => <LegalDocumentPage slug="refund" />;

function LegalDocumentPage({ slug }: { slug: LegalDocSlug }) {
  const t = useText();
  const locale = useUiLocale();
  const router = useRouter();
  // These property names must match the gaps in the texts, {operator} and {supportEmail}. The
  // second takes supportAddress, not the bare setting, so that the sentence still reads well when
  // the build names no address.
  const names = { operator: t(operatorName), supportEmail: t(supportAddress) };
  // With nothing to go back to in the router, onBack is undefined and the header gets no back
  // action.
  return (
    <DocumentReader
      document={legalDocument(slug, locale, names)}
      onBack={router.canPop ? () => router.pop() : undefined}
    >
      <DocumentQuestionsCard />
    </DocumentReader>
  );
}

/**
 * A build without a support address has an empty supportEmail, which is falsy and leads to the
 * feedback button.
 */
function DocumentQuestionsCard() {
  const t = useText();
  const router = useRouter();
  return (
    <div className={styles.questions}>
      <SurfaceCard>
        <h2>
          <Icon of={mailIcon} size={20} />
          {t('Questions about this document', 'Pertanyaan soal dokumen ini')}
        </h2>
        {supportEmail ? (
          <a className={styles.mail} href={`mailto:${supportEmail}`}>
            <Icon of={sendIcon} size={18} />
            {t(`Email ${supportEmail}`, `Kirim email ke ${supportEmail}`)}
          </a>
        ) : (
          <Button icon={feedbackIcon} onTap={() => void router.push('/feedback')}>
            {t('Send feedback', 'Kirim masukan')}
          </Button>
        )}
      </SurfaceCard>
    </div>
  );
}
