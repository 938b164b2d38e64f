/*
 * Presents the models as a fixed list of cards and leads to the shop. Nothing is fetched: the
 * cards come from `models`, and the footer opens `SHOP_URL` outside the app. The page is
 * registered for device management and for onboarding, both times with the header hidden.
 */
import { useIntl } from 'react-intl'
import { NavBackButton, Page, SizableText, Stack, XStack, YStack } from '@components/index'
import { DeviceDrawing } from '@kit/components/Hardware/DeviceDrawing'
import { SHOP_URL } from '@shared/constants/buildSettings'
import { EDeviceType } from '@shared/enums/deviceType'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Names are shown as they stand in every language, while the descriptions are translation ids that
 * are looked up at render. `name` is also the React key of its card, so two entries must not share
 * one. The order here is the order of the cards, and `deviceType` picks the drawing.
 */
const models = [
  { name: 'Ulvo', deviceType: EDeviceType.Ulvo, description: ETranslations.device_shop_ulvo },
  { name: 'Havra', deviceType: EDeviceType.Havra, description: ETranslations.device_shop_havra },
  { name: 'Zelk', deviceType: EDeviceType.Zelk, description: ETranslations.device_shop_zelk },
  { name: 'Tarnel', deviceType: EDeviceType.Tarnel, description: ETranslations.device_shop_tarnel },
]

/** The devices that the maker sells. */
export default function KelvraHardwareWallet() {
  const { formatMessage } = useIntl()
  // The back button belongs to the body because the route is set up with `headerShown: false`;
  // without it the page would show no way back of its own.
  return (
    <Page scrollEnabled safeAreaEnabled>
      <Page.Body px="$5" pt="$4" pb="$5" gap="$6">
        <NavBackButton />
        <YStack gap="$2">
          <SizableText role="heading" aria-level={1} size="$heading3xl">
            {formatMessage({ id: ETranslations.device_shop_title })}
          </SizableText>
          <SizableText size="$bodyLg" color="$textSubdued">
            {formatMessage({ id: ETranslations.device_shop_desc })}
          </SizableText>
        </YStack>
        <YStack role="list" gap="$3">
          {models.map(({ name, deviceType, description }) => (
            <XStack
              key={name}
              role="listitem"
              alignItems="center"
              gap="$4"
              p="$4"
              borderRadius="$4"
              bg="$bgSubdued"
            >
              <Stack width={80} height={80} flexShrink={0}>
                <DeviceDrawing deviceType={deviceType} />
              </Stack>
              <YStack flex={1} gap="$1">
                <SizableText size="$headingMd">{name}</SizableText>
                <SizableText color="$textSubdued">{formatMessage({ id: description })}</SizableText>
              </YStack>
            </XStack>
          ))}
        </YStack>
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_visit_website })}
        onConfirm={() => openUrlExternal(SHOP_URL)}
      />
    </Page>
  )
}
