/** A message to sign. `type` is a member of the chain's own enum of message kinds. */
export type UnsignedMessage = {
  type: string
  /** Plain text, hex or JSON, as the kind wants it. */
  message: string
  payload?: unknown
  sigOptions?: Record<string, unknown>
  applicationDomain?: string
}
