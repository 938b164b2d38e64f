import { useIntl } from 'react-intl'
import { useOnboardingConnectWalletLoadingAtom } from '@background/states/atoms'
import { Button, Icon, SizableText, Spinner, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** While the other wallet asks its user. */
export function ConnectToWalletDialogContent({ onRetryPress }: { onRetryPress: () => void }) {
  const { formatMessage } = useIntl()
  const [isWaiting] = useOnboardingConnectWalletLoadingAtom()
  return (
    <YStack alignItems="center" gap="$5" py="$6">
      {isWaiting ? (
        <Spinner size="large" />
      ) : (
        <Icon name="BrokenLink2Outline" size="$9" color="$iconSubdued" />
      )}
      <SizableText role="status" size="$bodyLg" textAlign="center">
        {formatMessage({
          id: isWaiting
            ? ETranslations.global_connect_to_wallet_confirm_to_proceed
            : ETranslations.global_connect_to_wallet_no_confirmation,
        })}
      </SizableText>
      {!isWaiting && (
        <Button
          variant="primary"
          size="large"

          alignSelf="stretch"
          onPress={onRetryPress}
        >
          {formatMessage({ id: ETranslations.global_retry })}
        </Button>
      )}
    </YStack>
  )
}
