/** Written when the application is built, from the installed packages. */
declare module 'virtual:licences' {
  export const packages: readonly {
    readonly name: string;
    readonly version: string;
    readonly licence: string;
    /** Empty where the package names none. */
    readonly homepage: string;
    /** Empty where the package names its licence only. */
    readonly text: string;
  }[];
}
