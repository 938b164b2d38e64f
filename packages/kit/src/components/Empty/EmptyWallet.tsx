import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { useToOnBoardingPage } from '@kit/hooks/useToOnBoardingPage'
import { ETranslations } from '@shared/locale/ETranslations'

export function EmptyWallet() {
  const { formatMessage } = useIntl()
  const toOnBoardingPage = useToOnBoardingPage()
  return (
    <Empty
      testID="Wallet-No-Wallet-Empty"
      icon="WalletCryptoOutline"
      title={formatMessage({ id: ETranslations.global_no_wallet })}
      description={formatMessage({ id: ETranslations.global_no_wallet_desc })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.global_create_wallet }),
        onPress: () => toOnBoardingPage(),
      }}
    />
  )
}
