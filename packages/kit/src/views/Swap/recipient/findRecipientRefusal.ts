import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { checkIsEmptyAddress } from '@shared/accounts/checkIsEmptyAddress'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapToken } from '@shared/types/swapToken'

/** Nobody gets what goes to the empty address, or to the token's own contract. */
export async function findRecipientRefusal(
  { networkId, isNative, contractAddress }: SwapToken,
  recipient: string,
): Promise<ETranslations | undefined> {
  if (checkIsEmptyAddress(recipient)) return ETranslations.send_address_invalid
  if (isNative || !contractAddress) return undefined
  const normalize = (address: string) =>
    backgroundApiProxy.serviceValidator.localValidateAddress({ networkId, address }).then(
      ({ normalizedAddress }) => normalizedAddress || address,
      () => address,
    )
  const [to, token] = await Promise.all([recipient, contractAddress].map(normalize))
  return to === token ? ETranslations.send_refused_own_contract : undefined
}
