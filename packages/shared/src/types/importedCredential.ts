/** The secret of an imported account. */
export type ImportedCredential = {
  privateKey: string
}
