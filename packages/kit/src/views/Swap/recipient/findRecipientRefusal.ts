import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { checkIsEmptyAddress } from '@shared/accounts/checkIsEmptyAddress'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapToken } from '@shared/types/swapToken'

const write = (id: ETranslations) => appLocale.intl.formatMessage({ id })

async function checkIsOwnContract(
  { networkId, isNative, contractAddress }: SwapToken,
  recipient: string,
): Promise<boolean> {
  if (isNative || !contractAddress) return false
  const normalize = (address: string) =>
    backgroundApiProxy.serviceValidator.localValidateAddress({ networkId, address }).then(
      ({ normalizedAddress }) => normalizedAddress || address,
      () => address,
    )
  const [to, token] = await Promise.all([recipient, contractAddress].map(normalize))
  return to === token
}

/**
 * Nobody gets what goes to the empty address, or to the token's own contract. What the recipient's network refuses stays
 * with the provider.
 */
export async function findRecipientRefusal(token: SwapToken, recipient: string): Promise<string | undefined> {
  if (checkIsEmptyAddress(recipient)) return write(ETranslations.send_address_invalid)
  if (await checkIsOwnContract(token, recipient)) return write(ETranslations.send_refused_own_contract)
  try {
    const answer = await backgroundApiProxy.serviceSwap.checkPayout({ token, address: recipient })
    return answer === 'lacksToken' ? write(ETranslations.send_refused_token_not_added) : undefined
  } catch (error) {
    return getErrorText(error)
  }
}
