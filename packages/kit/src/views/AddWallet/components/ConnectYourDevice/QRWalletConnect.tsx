/*
 * Shows the limits of using a device by QR codes, with a button that leads on to that connection.
 * It is meant as the content of a popover, which it closes itself through the popover's context.
 */
import { useIntl } from 'react-intl'
import { Button, SizableText, usePopoverContext, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const facts = [
  ETranslations.qr_connection_feature_lack,
  ETranslations.qr_connection_only_for_small_amount_users,
  ETranslations.qr_connection_re_add,
]

/** What to know before a device is used by codes alone. */
export function QRWalletConnect({ navigateToCreateQRWallet }: { navigateToCreateQRWallet: () => unknown }) {
  const { formatMessage } = useIntl()
  const { closePopover } = usePopoverContext()
  return (
    <YStack gap="$3" px="$5" pt="$2" pb="$5">
      {facts.map((id) => (
        <SizableText key={id} size="$bodyLg" color="$textSubdued">
          {formatMessage({ id })}
        </SizableText>
      ))}
      <Button
        size="large"
        mt="$2"
        icon="QrCodeOutline"
        onPress={async () => {
          // The popover closes first, and the page changes only after that has finished. Outside a
          // popover there may be no closePopover, and the step is skipped.
          await closePopover?.()
          await navigateToCreateQRWallet()
        }}
      >
        {formatMessage({ id: ETranslations.qr_connection_cta })}
      </Button>
    </YStack>
  )
}
