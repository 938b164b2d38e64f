/*
 * Gathers the fiat, tool and export items into one menu, with a section for each group that has
 * items and no menu at all where none has.
 */
import { RawActions } from '@kit/components/RawActions/RawActions'
import { useFiatActionItems } from '@kit/hooks/fiatCrypto/useFiatActionItems'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { useExportActions } from './useExportActions'
import { useLogAction } from './useLogAction'
import { useToolActions } from './useToolActions'

/** What is needed less often. */
export function WalletActionMore() {
  const { account, network } = useActiveAccount({ num: 0 }).activeAccount
  // With all networks shown, accountId is left undefined; without an account, both fields are.
  const place = {
    networkId: account && network?.id,
    accountId: network?.isAllNetworks ? undefined : account?.id,
  }
  const sections = [useFiatActionItems(place, useLogAction()) ?? [], useToolActions(), useExportActions()]
    .filter((items) => items.length > 0)
    .map((items) => ({ items }))
  return sections.length > 0 && <RawActions.More sections={sections} />
}
