/** "saved" where a download took the place of the share sheet. */
export type ShareResult = 'shared' | 'saved' | 'dismissed'

export type Sharing = {
  /** Whether texts can be shared; files can always be handed over. */
  canShareText: boolean
  shareText: (args: { text: string; title?: string }) => Promise<ShareResult>
  shareFile: (args: { path: string; mimeType: string; title?: string }) => Promise<ShareResult>
  /** Saves a copy where the user keeps downloads. */
  download: (args: { path: string; mimeType: string }) => Promise<void>
}
