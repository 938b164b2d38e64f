import { useIntl } from 'react-intl'
import { Empty, SizableText } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { listHdWallets } from '@kit/utils/listHdWallets'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { WalletListView } from './WalletListView'

/** Of the wallets that have a recovery phrase, the user picks the one to back up. */
export function PhraseWalletList({ onPick }: { onPick: (wallet: RefilledWallet) => unknown }) {
  const { formatMessage } = useIntl()
  const { result: wallets } = usePromiseResult(listHdWallets, [])
  if (!wallets) return null
  return (
    <WalletListView
      walletList={wallets}
      ListEmptyComponent={
        <Empty
          icon="SearchOutline"
          title={formatMessage({ id: ETranslations.backup_no_data })}
          description={formatMessage({ id: ETranslations.backup_no_content_available_for_backup })}
        />
      }
      ListFooterComponent={
        wallets.length > 0 ? (
          <SizableText px="$5" pt="$3" color="$textSubdued">
            {formatMessage({ id: ETranslations.settings_hardware_wallets_not_appear })}
          </SizableText>
        ) : undefined
      }
      onPick={onPick}
    />
  )
}
