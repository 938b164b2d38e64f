import type { EUpdateStrategy } from '@shared/enums/appUpdate'

/** The newest version of the app, as the server tells it. Without a version there is no update. */
export type UpdateOffer = {
  version?: string
  jsBundleVersion?: string
  jsBundle?: { downloadUrl: string; signature: string; fileSize: number; sha256: string }
  downloadUrl?: string
  fileSize?: number
  summary?: string
  updateStrategy?: EUpdateStrategy
}
