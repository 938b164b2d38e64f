import type { BackgroundApi } from '@background/api/BackgroundApi'
import { askInTime } from '@chains/base/nodes/askInTime'
import { vaultFactory } from '@chains/vaultFactory'
import { appLocale } from '@shared/locale/appLocale'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import { listHeldTokens } from './listHeldTokens'

/**
 * What is said of an order that nobody can read or try out. Some tokens have functions of their own that give all away: one
 * that is called is named, with all that the account has of it.
 */
export async function warnOfUntried({
  backgroundApi,
  encodedTx,
  provider,
  text,
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  encodedTx: unknown
  provider: string
  text: ETranslations.swap_built_unchecked | ETranslations.swap_built_takes_more
}): Promise<string[]> {
  const { intl } = appLocale
  const sentence = intl.formatMessage({ id: text }, { provider })
  const called = foldEvmCase({ ...account, text: String(readFields(encodedTx).to ?? '') })
  if (!called) return [sentence]
  const accountAddress = await (await vaultFactory.getVault(account)).getAccountAddress()
  const held = await listHeldTokens({ backgroundApi, networkId: account.networkId, accountAddress })
  const known = held.find(({ address }) => address === called)
  const fetchHeld = async () => {
    const { serviceToken } = backgroundApi
    const [token] = await serviceToken.fetchTokensDetails({ ...account, contractList: [called] })
    const { balanceParsed: amount = '' } = token ?? {}
    return Number(amount) > 0 ? { amount, symbol: token?.info.symbol } : undefined
  }
  const token = known ?? (await askInTime(fetchHeld))
  if (!token) return [sentence]
  const amount = writeTokenAmount(token)
  return [sentence, intl.formatMessage({ id: ETranslations.swap_built_may_take_all }, { amount })]
}
