import type { JotaiContextStoreData } from '@background/states/atoms'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'

/** Each scene of the account selector has a store of its own; of the others there is one each. */
export function buildJotaiContextStoreId({ storeName, accountSelectorInfo }: JotaiContextStoreData): string {
  if (!accountSelectorInfo) return storeName
  return `${storeName}@${accountSelectorUtils.buildAccountSelectorSceneId(accountSelectorInfo)}`
}
