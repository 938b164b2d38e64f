/*
 * Lets a tester change the simulated device by hand. Values are read from `view.state` and changes
 * go back through `view.device`, so apart from the model nothing is kept or passed elsewhere.
 * `change` sets a property in place, while `restart` is used for what comes with a reboot: another
 * build, or the way into and out of the bootloader.
 */
import type { ReactNode } from 'react'
import { Button, SegmentControl, Select, SizableText, Switch, XStack, YStack } from '@components/index'
import { isBuildName, modelNames, models, type ModelName } from '../firmware/models'
import type { DeviceView } from './createDeviceHolder'
import { PhraseSelect } from './PhraseSelect'

/**
 * The keys are the names of a model's builds, the values their labels. The select gives back a
 * key, and `isBuildName` checks it before it is used to look up versions.
 */
const buildNames = { newest: 'Newest', older: 'The one before', oldest: 'Too old for the app' }

/**
 * The one pair on offer. Its switch sets both parts together or, when turned off, undefined.
 * Changing the passphrase switch clears it either way, so turning passphrases on again starts
 * without it.
 */
const attachedPin = { pin: '5678', passphrase: 'hidden' }

const Row = ({
  title,
  description,
  children,
}: {
  title: string
  description?: string
  children: ReactNode
}) => (
  <XStack alignItems="center" justifyContent="space-between" gap="$4" minHeight={44}>
    <YStack flex={1}>
      <SizableText size="$bodyMdMedium">{title}</SizableText>
      {description && (
        <SizableText size="$bodySm" color="$textSubdued">
          {description}
        </SizableText>
      )}
    </YStack>
    {children}
  </XStack>
)

/** What an owner does with a real device in other ways, such as buying another one. */
export function DeviceSettings({
  view,
  onModelChange,
}: {
  view: DeviceView
  /**
   * Apart from `device`, because another model is turned on by the holder and isn't a property of
   * the device in view.
   */
  onModelChange: (model: ModelName) => void
}) {
  const { device, state, isLocked } = view
  // A device without a phrase or a PIN can't be locked, so the button at the end is disabled for
  // both, and also while it is locked already.
  const hasWallet = state.phrase !== undefined
  const { builds } = models[state.model]
  // The select finds its value by the firmware version alone: if it equals that of `builds.older`,
  // "The one before" is chosen. Bluetooth and bootloader versions are shown but not compared, and
  // if no build matches, the select has no value.
  const { firmware, ble, boot } = state.versions
  return (
    <YStack role="group" aria-label="Settings" flex={1} width="100%" gap="$3">
      <Row title="Model">
        <SegmentControl
          aria-label="Model"
          alignSelf="center"
          value={state.model}
          onChange={onModelChange}
          options={modelNames.map((model) => ({ label: models[model].name, value: model }))}
        />
      </Row>
      <PhraseSelect view={view} />
      <Row title="Passphrases" description="Each opens a hidden wallet">
        <Switch
          aria-label="Passphrases"
          size="small"
          value={state.hasPassphrases}
          onChange={(hasPassphrases) => device.change({ hasPassphrases, attachedPin: undefined })}
        />
      </Row>
      {state.hasPassphrases && (
        <Row
          title="PIN of a hidden wallet"
          description={`${attachedPin.pin} opens that of the passphrase “${attachedPin.passphrase}”`}
        >
          <Switch
            aria-label="PIN of a hidden wallet"
            size="small"
            value={state.attachedPin !== undefined}
            onChange={(isOn) => device.change({ attachedPin: isOn ? attachedPin : undefined })}
          />
        </Row>
      )}
      <YStack gap="$1.5">
        <SizableText size="$bodyMdMedium">Firmware</SizableText>
        <Select
          title="Firmware"
          value={Object.keys(builds)
            .filter(isBuildName)
            .find((name) => builds[name].firmware === firmware)}
          items={Object.entries(buildNames).map(([value, label]) => ({ value, label }))}
          onChange={(name) => isBuildName(name) && device.restart({ versions: builds[name] })}
        />
        <SizableText size="$bodySm" color="$textSubdued">
          {`${firmware}${state.isBitcoinOnly ? ' for Bitcoin only' : ''}, Bluetooth ${ble}, bootloader ${boot}`}
        </SizableText>
      </YStack>
      <Row title="Low battery" description="Too low for an update">
        <Switch
          aria-label="Low battery"
          size="small"
          value={state.isBatteryLow}
          onChange={(isBatteryLow) => device.change({ isBatteryLow })}
        />
      </Row>
      <Row title="Updates fail" description="It takes them, and keeps what it had">
        <Switch
          aria-label="Updates fail"
          size="small"
          value={state.keepsFirmware}
          onChange={(keepsFirmware) => device.change({ keepsFirmware })}
        />
      </Row>
      <Row title="Bootloader" description="Where a device is updated">
        <Switch
          aria-label="Bootloader"
          size="small"
          value={state.isInBootloader}
          onChange={(isInBootloader) => device.restart({ isInBootloader })}
        />
      </Row>
      <Row title="Counterfeit" description="Its certificate isn’t the maker’s">
        <Switch
          aria-label="Counterfeit"
          size="small"
          value={state.isCounterfeit ?? false}
          onChange={(isCounterfeit) => device.change({ isCounterfeit })}
        />
      </Row>
      <Button icon="LockOutline" disabled={isLocked || !hasWallet || !state.pin} onPress={device.lock}>
        {isLocked ? 'Locked' : 'Lock'}
      </Button>
    </YStack>
  )
}
