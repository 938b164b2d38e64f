/*
 * Stands in for the QR code while an address is unproved, and offers to verify it or to show it
 * regardless. It holds no state: the parent says whether the device is being asked, and both
 * actions go back to the parent. Pressing the panel does the same as the verify button.
 */
import { useIntl } from 'react-intl'
import { Button, Empty, listItemPressStyle, Stack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ETranslations } from '@shared/locale/ETranslations'

type HiddenAddressProps = {
  address: string
  /**
   * While true, the panel shows the address and can't be pressed, and the verify button shows that
   * it is loading. The skip button doesn't depend on it.
   */
  isVerifying: boolean
  /**
   * Typed as unknown because the page passes a function that returns a promise, and the result
   * isn't used here.
   */
  onVerify: () => unknown
  onSkip: () => void
}

/** Holds the code's place until the device has proved the address. */
export function HiddenAddress({ address, isVerifying, onVerify, onSkip }: HiddenAddressProps) {
  const intl = useIntl()
  return (
    <YStack alignSelf="stretch" alignItems="center" gap="$6">
      <Stack
        role="button"
        width={264}
        height={264}
        justifyContent="center"
        borderRadius="$5"
        borderWidth={1}
        borderColor="$borderSubdued"
        bg="$bgSubdued"
        {...listItemPressStyle}
        disabled={isVerifying}
        onPress={onVerify}
      >
        {isVerifying ? (
          // To compare with the one on the device.
          <Address address={address} textAlign="center" px="$5" />
        ) : (
          <Empty
            icon="QrCodeOutline"
            description={intl.formatMessage({ id: ETranslations.address_verify_address_instruction })}
          />
        )}
      </Stack>
      <YStack
        alignSelf="stretch"
        gap="$2.5"
        $gtMd={{ flexDirection: 'row-reverse', justifyContent: 'center' }}
      >
        <Button variant="primary" size="large" loading={isVerifying} onPress={onVerify}>
          {intl.formatMessage({ id: ETranslations.global_verify_on_device })}
        </Button>
        <Button variant="tertiary" size="large" onPress={onSkip}>
          {intl.formatMessage({ id: ETranslations.skip_verify_text })}
        </Button>
      </YStack>
    </YStack>
  )
}
