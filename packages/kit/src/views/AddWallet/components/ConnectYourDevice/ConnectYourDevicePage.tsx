/*
 * Searches for devices over Bluetooth and leads the picked one to its checks. The Bluetooth state
 * decides between a notice and the search view, and the number of devices found decides what the
 * search view holds. Picking a device connects to it and then pushes the check page. The footer
 * offers the way by QR code in all of these cases.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Popover, SizableText, YStack } from '@components/index'
import { CommonDeviceLoading } from '@kit/components/Hardware/CommonDeviceLoading'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { platform } from '@platform/index'
import { EConnectDeviceChannel } from '@shared/enums/connectDeviceChannel'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import type { SearchDevice } from '@shared/types/searchDevice'
import { BluetoothNotice } from './BluetoothNotice'
import { DeviceListView } from './DeviceListView'
import { pickShownModel } from './pickShownModel'
import { QRWalletConnect } from './QRWalletConnect'
import { TroubleShootingButton } from './TroubleShootingButton'
import { useBluetoothState } from './useBluetoothState'
import { useDeviceSearch } from './useDeviceSearch'

export function ConnectYourDevicePage() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ConnectYourDevice>()
  // May have no value yet. The page then shows the search view rather than a notice, though the
  // search itself isn't enabled before the state is 'on'.
  const bluetooth = useBluetoothState()
  const { devices, leaveFor } = useDeviceSearch({ isEnabled: bluetooth === 'on' })
  const hasFound = devices.length > 0
  // Optional: the button for it appears only where the platform has one, and only while no device
  // is found.
  const { openSimulatedDevice } = platform.bluetooth

  // Returns the promise of the whole attempt, which DeviceListView needs in order to keep its rows
  // locked until the attempt has ended.
  const connect = (device: SearchDevice) =>
    tryWithToast(() =>
      leaveFor(async () => {
        // Has to succeed before the push. If it throws, the check page isn't opened, and the user
        // can pick again from the list.
        await backgroundApiProxy.serviceHardware.connect({ device })
        navigation.push(EOnboardingPagesV2.CheckAndUpdate, {
          deviceData: { device },
          channel: EConnectDeviceChannel.bluetooth,
        })
      }),
    )
  // The content closes the popover through its context, so it has to be rendered inside this one.
  const withCodes = (
    <Popover
      title={formatMessage({ id: ETranslations.global_advanced })}
      renderTrigger={
        <Button variant="tertiary" icon="QrCodeOutline">
          {formatMessage({ id: ETranslations.qr_connection_cta })}
        </Button>
      }
      renderContent={
        <QRWalletConnect navigateToCreateQRWallet={() => navigation.push(EOnboardingPagesV2.ConnectQRCode)} />
      }
    />
  )
  // With Bluetooth off, only the notice shows in the body. With it on and no devices, there are
  // the help text and troubleshooting, and with two devices the request to choose and a list of
  // two rows.
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={formatMessage({ id: ETranslations.onboarding_connect_device })} />
      <OnboardingLayout.Body footer={withCodes}>
        <CommonDeviceLoading deviceType={pickShownModel(params?.deviceTypes ?? [])}>
          {bluetooth && bluetooth !== 'on' ? (
            <BluetoothNotice state={bluetooth} />
          ) : (
            <YStack gap="$4">
              <YStack role="status" gap="$1">
                <SizableText size="$headingLg" textAlign="center">
                  {formatMessage({
                    id: hasFound
                      ? ETranslations.onboarding_connect_choose
                      : ETranslations.onboarding_bluetooth_connect_help_text,
                  })}
                </SizableText>
                {!hasFound && (
                  <SizableText color="$textSubdued" textAlign="center">
                    {formatMessage({ id: ETranslations.onboarding_connect_device_desc })}
                  </SizableText>
                )}
              </YStack>
              {hasFound && <DeviceListView devices={devices} onPick={connect} />}
              {!hasFound && openSimulatedDevice && (
                <Button size="large" icon="OpenOutline" onPress={openSimulatedDevice}>
                  {formatMessage({ id: ETranslations.hardware_open_simulated_device })}
                </Button>
              )}
              {!hasFound && <TroubleShootingButton />}
            </YStack>
          )}
        </CommonDeviceLoading>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
