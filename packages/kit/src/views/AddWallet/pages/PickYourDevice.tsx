/*
 * Shows a wrapping grid with one tile per family of devices. Pressing a tile opens the connection
 * page with the device types of that family, so the `families` table decides both what is offered
 * and what is passed on.
 */
import { useIntl } from 'react-intl'
import { listItemPressStyle, SizableText, Stack, XStack, YStack } from '@components/index'
import { DeviceDrawing } from '@kit/components/Hardware/DeviceDrawing'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'

/**
 * A device type can be picked on this page only if one of the families below lists it.
 */
const { Ulvo, Havra, Zelk, Tarnel, Tarnel1s, TarnelAumer } = EDeviceType

/** Models that look the same count as one. */
const families = [
  { name: 'Kelvra Ulvo', deviceTypes: [Ulvo] },
  { name: 'Kelvra Havra', deviceTypes: [Havra] },
  { name: 'Kelvra Zelk', deviceTypes: [Zelk] },
  { name: 'Kelvra Tarnel', deviceTypes: [Tarnel, Tarnel1s, TarnelAumer] },
]

/**
 * The first device type of a family is the one drawn, so the order within `deviceTypes` matters:
 * the Tarnel tile draws `Tarnel`, but passes on all three types. A family's name is also its React
 * key and has to be unique.
 */
export default function PickYourDevice() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={formatMessage({ id: ETranslations.onboarding_pick_device })} />
      <OnboardingLayout.Body>
        <XStack flexWrap="wrap" gap="$4">
          {families.map(({ name, deviceTypes }) => (
            <YStack
              key={name}
              role="button"
              flexBasis={130}
              flexGrow={1}
              alignItems="center"
              gap="$3"
              p="$4"
              borderWidth="$px"
              borderColor="$border"
              borderRadius="$4"
              {...listItemPressStyle}
              onPress={() => navigation.push(EOnboardingPagesV2.ConnectYourDevice, { deviceTypes })}
            >
              <Stack width={112} height={112}>
                <DeviceDrawing deviceType={deviceTypes[0]} />
              </Stack>
              <SizableText size="$headingMd" textAlign="center">
                {name}
              </SizableText>
            </YStack>
          ))}
        </XStack>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
