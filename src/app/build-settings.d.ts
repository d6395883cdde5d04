interface ImportMetaEnv {
  readonly FLAVOR: string;
  readonly API_BASE_URL: string;
  readonly WEB_BASE_URL: string;
  readonly VERSION: string;
  /** Who runs the server, and where learners can write to; empty where nobody is named. */
  readonly OPERATOR?: string;
  readonly SUPPORT_EMAIL?: string;
  /** Where the files lie that read Japanese in pictures. */
  readonly TEXT_READER: { readonly folder: string; readonly files: readonly string[] };
  /** Where the files lie that tell how characters are written. */
  readonly STROKES: string;
}
