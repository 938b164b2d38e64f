import { useIntl } from 'react-intl'
import { Empty, Page, SizableText } from '@components/index'
import { WalletListView } from '@kit/components/WalletListView/WalletListView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { listHdWallets } from '@kit/utils/listHdWallets'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ELyskaCardRoutes, LyskaCardParamList } from '@shared/routes'

/** Of the wallets that have a phrase, the user picks the one for the card. */
export default function SelectWalletPage() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<LyskaCardParamList>()
  const { params } = useAppRoute<LyskaCardParamList, ELyskaCardRoutes.LyskaCardSelectWallet>()
  const { result: wallets } = usePromiseResult(listHdWallets, [])
  return (
    <Page onClose={params.onLeave}>
      <Page.Header title={formatMessage({ id: ETranslations.settings_select_wallet })} />
      <Page.Body>
        {wallets && (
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
            onPick={(wallet) => {
              params.onPick(wallet)
              navigation.pop()
            }}
          />
        )}
      </Page.Body>
    </Page>
  )
}
