import { useIntl } from 'react-intl'
import { Button, Stack } from '@components/index'
import { useHasMoreOnChainHistoryAtom } from '@kit/states/jotai/contexts/historyList'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { ListNote } from '../ListNote/ListNote'
import { useBlockExplorerNavigation, type ExplorerAddress } from './useBlockExplorerNavigation'

/** The account whose history it is. */
export type HistoryOwner = ExplorerAddress & { network?: ServerNetwork; walletId?: string }

/** Leads to the explorer where there is more than the list holds, or says that nobody shows it. */
export function HistoryListFooter({ owner }: { owner: HistoryOwner }) {
  const { network, walletId, ...address } = owner
  const { formatMessage } = useIntl()
  const [hasMore] = useHasMoreOnChainHistoryAtom()
  const { hasExplorer, openExplorer } = useBlockExplorerNavigation(network, walletId)
  if (!hasMore) return null
  if (!hasExplorer) return <ListNote>{formatMessage({ id: ETranslations.history_only_latest })}</ListNote>
  return (
    <Stack alignItems="center" py="$5">
      <Button size="small" variant="tertiary" onPress={() => openExplorer(address)}>
        {formatMessage({ id: ETranslations.global_view_in_blockchain_explorer })}
      </Button>
    </Stack>
  )
}
