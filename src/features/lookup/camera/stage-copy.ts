import {
  cloudOffIcon,
  downloadIcon,
  errorIcon,
  noPhotographyIcon,
  photoCameraIcon,
  searchOffIcon,
  translateIcon,
  videocamOffIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import { both, type Both } from '../../../core/text/language';
import type { OcrStage } from './ocr-controller';

export interface StageAction {
  readonly label: Both;
  readonly command: 'downloadTextReader' | 'requestCameraPermission' | 'backToCamera';
}

export interface StageMessage {
  readonly icon: IconSource;
  readonly title: Both;
  readonly body: Both;
  readonly action?: StageAction;
}

type Of<T> = { readonly [stage in OcrStage]?: T };

export const waitingTexts: Of<Both> = {
  checking: both('Opening the camera', 'Membuka kamera'),
  modelPreparing: both('Downloading the text reader', 'Mengunduh pembaca teks'),
  analysing: both('Reading the frame', 'Sedang membaca gambar'),
};

const shareInstead = both(
  'Share Japanese text to Velunkora from another app, or highlight it and pick Velunkora from the menu that appears.',
  'Bagikan teks Jepang ke Velunkora dari aplikasi lain, atau sorot teksnya lalu pilih Velunkora di menu yang muncul.',
);
const readerNeeded = both(
  'The text reader needs a download first',
  'Pembaca teks perlu diunduh dulu',
);
const download: StageAction = {
  label: both('Download text reader', 'Unduh pembaca teks'),
  command: 'downloadTextReader',
};
const allow: StageAction = {
  label: both('Allow the camera', 'Izinkan kamera'),
  command: 'requestCameraPermission',
};

/** What keeps the camera from showing something, and what helps. */
export const stageMessages: Of<StageMessage> = {
  unsupported: {
    icon: noPhotographyIcon,
    title: both(
      "This version can't read text from the camera",
      'Versi ini belum bisa membaca teks lewat kamera',
    ),
    body: shareInstead,
  },
  noCamera: {
    icon: videocamOffIcon,
    title: both('No camera this app can open', 'Tidak ada kamera yang bisa dibuka aplikasi ini'),
    body: shareInstead,
  },
  modelMissing: {
    icon: downloadIcon,
    title: readerNeeded,
    body: both(
      'One download, and it stays on this device afterwards.',
      'Sekali unduh, setelah itu tersimpan di perangkat ini.',
    ),
    action: download,
  },
  modelFailed: {
    icon: cloudOffIcon,
    title: readerNeeded,
    body: both(
      "The download didn't finish. Check your connection and try again.",
      'Unduhannya belum selesai. Cek koneksimu lalu coba lagi.',
    ),
    action: download,
  },
  permissionNotAsked: {
    icon: photoCameraIcon,
    title: both('This uses the camera', 'Fitur ini memakai kamera'),
    body: both(
      'Nothing is recorded and no frame is kept. The picture exists only while you are looking at it.',
      'Tidak ada yang direkam dan tidak ada gambar yang disimpan. Gambarnya hanya ada selama kamu melihatnya.',
    ),
    action: allow,
  },
  permissionDenied: {
    icon: photoCameraIcon,
    title: both("Camera access isn't allowed yet", 'Izin kamera belum diberikan'),
    body: both(
      'You can allow it and come straight back to this screen.',
      'Kamu bisa mengizinkannya lalu langsung balik ke layar ini.',
    ),
    action: allow,
  },
  cameraFailed: {
    icon: errorIcon,
    title: both("The camera didn't start", 'Kamera tidak menyala'),
    body: both(
      "The camera didn't start. Another app may be using it.",
      'Kamera tidak bisa menyala. Mungkin sedang dipakai aplikasi lain.',
    ),
    action: { label: both('Try again', 'Coba lagi'), command: 'backToCamera' },
  },
};

/** Why nothing can be picked in a frozen picture. */
export const frozenMessages: Of<StageMessage> = {
  frozenNoJapanese: {
    icon: translateIcon,
    title: both('No Japanese in that frame', 'Tidak ada bahasa Jepang di gambar itu'),
    body: both(
      'Text was found, but none of it is kana or kanji.',
      'Teks terbaca, tapi tidak ada kana atau kanji di dalamnya.',
    ),
  },
  frozenEmpty: {
    icon: searchOffIcon,
    title: both('No text in that frame', 'Tidak ada teks di gambar itu'),
    body: both(
      'Move a little closer, or flatten the page against something.',
      'Coba lebih dekat sedikit, atau ratakan halamannya ke permukaan yang keras.',
    ),
  },
};
