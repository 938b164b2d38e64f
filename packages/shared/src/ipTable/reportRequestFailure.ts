export type RequestFailureReport = {
  /** The root domain. */
  domain: string
  requestType: 'domain' | 'ip'
  /** The host name or the address. */
  target: string
  error: string
}

type Callback = (report: RequestFailureReport) => void

let callback: Callback | undefined

/** There is one listener; a later one takes its place. */
export function setReportRequestFailureCallback(next: Callback): void {
  callback = next
}

export const reportRequestFailure: Callback = (report) => callback?.(report)
