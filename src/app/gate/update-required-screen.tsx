import { Button } from '../../core/design/components/button';
import { cloudOffIcon, downloadIcon } from '../../core/design/icons/catalogue';
import { useOfferUnopenedLink } from '../../core/design/overlay/unopened-link';
import { isOutsideLink, linkService } from '../../core/platform/links';
import { appLog } from '../../core/platform/log';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import type { UpdateRequirement } from './decide';
import { GatePage } from './gate-page';

export function UpdateRequiredScreen({ requirement }: { requirement: UpdateRequirement }) {
  return requirement.reason === 'clientDisabled' ? (
    <SwitchedOff />
  ) : (
    <UpdateRequired requirement={requirement} />
  );
}

function SwitchedOff() {
  const t = useText();
  return (
    <GatePage
      gateKey="clientDisabled"
      mascot="sysOffline"
      icon={cloudOffIcon}
      title={t('The app is switched off right now', 'Aplikasinya sedang dimatikan')}
      body={t(
        "We've switched the Android app off for now, usually while something is being fixed. Your progress is safe, and Velunkora still works in a browser.",
        'Kami mematikan aplikasi Android untuk sementara, biasanya saat ada yang sedang diperbaiki. Progresmu aman, dan Velunkora tetap bisa dibuka di browser.',
      )}
    />
  );
}

function UpdateRequired({ requirement }: { requirement: UpdateRequirement }) {
  const t = useText();
  const links = useWatch(linkService);
  const offerUnopenedLink = useOfferUnopenedLink();
  const { updateUrl, minimumVersion, minimumBuild, reason } = requirement;
  const link = isOutsideLink(updateUrl) ? updateUrl : null;
  const openUpdateLink = (address: string) => {
    try {
      if (links.open(address)) return;
    } catch (error) {
      appLog.fine(`update link would not open. ${String(error)}`);
    }
    offerUnopenedLink(address);
  };
  return (
    <GatePage
      gateKey={reason}
      mascot="sysLocked"
      icon={downloadIcon}
      title={t('This version can no longer be used', 'Versi ini sudah tidak bisa dipakai')}
      body={
        link
          ? t(
              "Install the latest version to carry on. Everything you've learned is saved to your account.",
              'Pasang versi terbaru untuk lanjut belajar. Semua yang sudah kamu pelajari tersimpan di akunmu.',
            )
          : t(
              "Ask whoever shared this app with you for the latest version. Everything you've learned is saved to your account.",
              'Minta versi terbaru ke orang yang membagikan aplikasi ini padamu. Semua yang sudah kamu pelajari tersimpan di akunmu.',
            )
      }
      detail={
        minimumVersion
          ? t(
              `Needs version ${minimumVersion} or newer`,
              `Butuh versi ${minimumVersion} atau lebih baru`,
            )
          : minimumBuild !== null &&
            t(`Needs build ${minimumBuild} or newer`, `Butuh build ${minimumBuild} atau lebih baru`)
      }
      action={
        link && (
          <Button onTap={() => openUpdateLink(link)}>
            {t('Download the latest version', 'Unduh versi terbaru')}
          </Button>
        )
      }
    />
  );
}
