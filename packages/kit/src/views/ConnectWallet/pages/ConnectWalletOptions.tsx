import { useIntl } from 'react-intl'
import { Page, SizableText, XStack, YStack } from '@components/index'
import { ExternalWalletList } from '@kit/components/WebDapp/ExternalWalletList'
import { useKelvraWalletDetection } from '@kit/components/WebDapp/useKelvraWalletDetection'
import { WalletItem } from '@kit/components/WebDapp/WalletItem'
import { WatchOnlyWalletContent } from '@kit/components/WebDapp/WatchOnlyWalletContent'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_EVM } from '@shared/networks/chainImpls'

/** The ways to an account in a browser that keeps no wallets of its own. */
export default function ConnectWalletOptions() {
  const { formatMessage } = useIntl()
  const { kelvraProviderInfo, getKelvraConnectionInfo } = useKelvraWalletDetection()
  const connectionInfo = getKelvraConnectionInfo()
  return (
    <HomeAccountSelectorProviderMirror>
      <Page scrollEnabled>
        <Page.Header title={formatMessage({ id: ETranslations.global_select_wallet })} />
        <Page.Body p="$5">
          {connectionInfo && (
            <XStack m="$-1.5">
              <WalletItem
                name={kelvraProviderInfo?.name}
                logo={kelvraProviderInfo?.icon}
                connectionInfo={connectionInfo}
              />
            </XStack>
          )}
          <ExternalWalletList impl={IMPL_EVM} />
          <YStack pt="$8">
            <SizableText role="heading" aria-level={2} size="$headingMd">
              {formatMessage({ id: ETranslations.onboarding_watch_title })}
            </SizableText>
            <WatchOnlyWalletContent />
          </YStack>
        </Page.Body>
      </Page>
    </HomeAccountSelectorProviderMirror>
  )
}
