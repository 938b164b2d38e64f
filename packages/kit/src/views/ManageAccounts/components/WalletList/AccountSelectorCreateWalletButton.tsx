/*
 * Shows the button that leads to onboarding, at the end of the wallet list. It depends on the
 * route alone: without the editable flag it renders nothing.
 */
import { useIntl } from 'react-intl'
import { IconButton, SizableText, YStack } from '@components/index'
import { useToOnBoardingPage } from '@kit/hooks/useToOnBoardingPage'
import { ETranslations } from '@shared/locale/ETranslations'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'

/** The way to one more wallet, where wallets can be managed. */
export function AccountSelectorCreateWalletButton() {
  const intl = useIntl()
  const toOnBoardingPage = useToOnBoardingPage()
  // The hook stands inside the condition but still runs on each render, as nothing returns before
  // it. An earlier return above this line would break that.
  if (!useAccountSelectorRoute().params.editable) return null
  return (
    <YStack alignItems="center" gap="$1" p="$1.5">
      <IconButton
        testID="add-wallet"
        icon="PlusLargeOutline"
        title={intl.formatMessage({ id: ETranslations.onboarding_create_or_import_title })}
        variant="primary"
        onPress={() => toOnBoardingPage()}
      />
      <SizableText size="$bodySm" color="$textSubdued" userSelect="none">
        {intl.formatMessage({ id: ETranslations.global_wallet })}
      </SizableText>
    </YStack>
  )
}
