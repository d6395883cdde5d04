interface ImportMetaEnv {
  readonly FLAVOR: string;
  readonly API_BASE_URL: string;
  readonly VERSION: string;
}
