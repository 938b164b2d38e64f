import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** A line for each contract that the user meets for the first time. A server alone has named them. */
export async function warnOfNewContracts(asked: {
  networkId: string
  contracts: string[]
}): Promise<string[]> {
  const contracts = await backgroundApiProxy.serviceApproval.listNewContracts(asked)
  return contracts.map((contract) =>
    appLocale.intl.formatMessage({ id: ETranslations.send_new_contract }, { contract }),
  )
}
