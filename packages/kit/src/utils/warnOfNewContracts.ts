import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { writeEvmAddress } from '@shared/networks/writeEvmAddress'

/** A warning that names the contracts which the user meets for the first time. A server alone has named them. */
export async function warnOfNewContracts(asked: {
  networkId: string
  contracts: string[]
}): Promise<string[]> {
  const contracts = await backgroundApiProxy.serviceApproval.listNewContracts(asked)
  if (contracts.length === 0) return []
  // As the page beneath writes it: the two are compared by eye.
  const write = networkHelpers.isEvmNetwork(asked) ? writeEvmAddress : String
  const contract = contracts.map((address) => write(address)).join('\n')
  const id = contracts.length > 1 ? ETranslations.send_new_contracts : ETranslations.send_new_contract
  return [appLocale.intl.formatMessage({ id }, { contract })]
}
