import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AddressQueryResult } from './AddressQueryResult'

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
  const badge = await serviceAccountProfile.getAddressAccountBadge({ networkId, fromAddress, toAddress })
  if (checkInteractionStatus && fromAddress && fromAddress.toLowerCase() !== toAddress.toLowerCase()) {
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
