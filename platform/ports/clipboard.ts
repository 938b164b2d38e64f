/** Both operations fail with `NotAvailable` when the system refuses them. */
export type Clipboard = {
  canRead: boolean
  read: () => Promise<string>
  write: (text: string) => Promise<void>
}
