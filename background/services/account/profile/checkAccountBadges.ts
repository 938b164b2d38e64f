import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { AddressQueryResult } from './AddressQueryResult'

/** A form waits for it. Before a payment is signed, the server is asked again and given its time. */
const timeout = getTimeDurationMs({ seconds: 5 })

/** Adds what the server says of a recipient to the result. */
export async function checkAccountBadges({
  backgroundApi: { serviceAccount, serviceAccountProfile },
  networkId,
  accountId,
  toAddress,
  checkInteractionStatus,
  checkAddressContract,
  result,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  /** The sender. */
  accountId?: string
  toAddress: string
  checkInteractionStatus?: boolean
  checkAddressContract?: boolean
  result: AddressQueryResult
}): Promise<void> {
  const sender = accountId ? await serviceAccount.getAccount({ accountId, networkId }) : undefined
  const fromAddress = sender?.address
  const recipient = { networkId, fromAddress, toAddress, timeout }
  const badge = await serviceAccountProfile.getAddressAccountBadge(recipient)
  const isOther = fromAddress && !isSameAddress({ networkId, address: fromAddress, other: toAddress })
  if (checkInteractionStatus && isOther) {
    result.addressInteractionStatus = badge.interacted
  }
  if (checkAddressContract) {
    result.isContract = badge.isContract
    result.addressLabel = badge.addressLabel
  }
  result.isScam = badge.isScam
  result.isCex = badge.isCex
  result.addressBadges = badge.badges
}
