export type Archive = {
  /** Packs all files below a folder into a zip file, in place of an older one. */
  zipFolder: (args: { folder: string; to: string }) => Promise<void>
}
