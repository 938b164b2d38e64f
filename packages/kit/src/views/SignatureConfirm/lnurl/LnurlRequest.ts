import type { DappSourceInfo } from '@shared/types/dappSourceInfo'

/** What a service behind an LNURL wants, on the way of a send, or for a site that waits for the answer. */
export type LnurlRequest<Params> = Omit<Params, 'isSendFlow'> & { $sourceInfo?: DappSourceInfo }
