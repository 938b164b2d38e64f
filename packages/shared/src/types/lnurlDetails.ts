/** What the service behind an LNURL or a Lightning address answers. */
export type LnurlDetails = {
  tag: 'payRequest' | 'withdrawRequest' | 'login'
  url: string
  callback: string
  /** The challenge of a withdrawal or a login. */
  k1?: string
  metadata?: string
  defaultDescription?: string
  /** Kind of login: "register", "login", "link" or "auth". */
  action?: string
  /** Bounds of a payment, in millisatoshis. */
  minSendable?: number
  maxSendable?: number
  commentAllowed?: number
  /** Bounds of a withdrawal, in millisatoshis. */
  minWithdrawable?: number
  maxWithdrawable?: number
}
