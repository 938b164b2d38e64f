import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { writeEvmAddress } from '@shared/networks/writeEvmAddress'

/** A line for each contract that the user meets for the first time. A server alone has named them. */
export async function warnOfNewContracts(asked: {
  networkId: string
  contracts: string[]
}): Promise<string[]> {
  const contracts = await backgroundApiProxy.serviceApproval.listNewContracts(asked)
  // As the page beneath writes it: the two are compared by eye.
  const write = networkHelpers.isEvmNetwork(asked) ? writeEvmAddress : String
  return contracts.map((contract) =>
    appLocale.intl.formatMessage({ id: ETranslations.send_new_contract }, { contract: write(contract) }),
  )
}
