/** The JSON body of every reply of our own servers. */
export type ServerApiEnvelope<Data = unknown> = {
  /** 0 is success. */
  code: number
  message: string
  /** In the user's language; shown rather than `message`. */
  translatedMessage?: string
  /** Set on failures that the user isn't told of by themselves. */
  disableAutoToast?: boolean
  data: Data
}
