/** A secret, encrypted under the app password. Its kind follows from the id. */
export type DBCredential = {
  id: string
  credential: string
}
