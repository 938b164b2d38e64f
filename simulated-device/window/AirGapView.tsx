/*
 * Puts the air-gapped device beside the fields that choose its wallet, a phrase and a passphrase.
 * The phrase belongs to the device state in `view`, the passphrase to this component alone. If the
 * device can't sign, a plain body tells why instead. While another side is in front, `Activity`
 * hides the device but keeps its state, so a screen left open is there on return.
 */
import { Activity, useState } from 'react'
import { Button, Input, SizableText, YStack } from '@components/index'
import type { DeviceState } from '../firmware/DeviceState'
import { models } from '../firmware/models'
import { AirGapDevice } from './AirGapDevice'
import type { DeviceHolder, DeviceView } from './createDeviceHolder'
import { DeviceBody } from './DeviceBody'
import { PhraseSelect } from './PhraseSelect'

type AirGapViewProps = { holder: DeviceHolder; view: DeviceView; isInFront: boolean }

/**
 * Only models with a touchscreen count as having a camera.
 */
const hasCamera = ({ model }: DeviceState): boolean => models[model].hasTouchscreen

function describeObstacle(state: DeviceState): string {
  // Comes first, since neither leaving the bootloader nor a phrase would help such a model. The
  // last text holds only because this is called when one of the three conditions fails.
  if (!hasCamera(state)) return `The ${models[state.model].name} has no camera.`
  return state.isInBootloader ? 'It waits for an update.' : 'It has no recovery phrase yet.'
}

/** The same device, connected to nothing: it shows codes, and looks at those of the wallet. */
export function AirGapView({ holder, view, isInFront }: AirGapViewProps) {
  // Held above the device because it is part of its key: each typed letter starts the device anew
  // at its home screen, while the field keeps its text.
  const [passphrase, setPassphrase] = useState('')
  const { state } = view
  const { model, phrase, deviceId, isInBootloader } = state
  return (
    <YStack gap="$6" $gtSm={{ flexDirection: 'row', alignItems: 'flex-start' }}>
      {hasCamera(state) && phrase && !isInBootloader ? (
        // Its camera is off while nobody sees it.
        <Activity mode={isInFront ? 'visible' : 'hidden'}>
          {/* Anew with each wallet: what it showed belongs to the one before. */}
          <AirGapDevice
            key={`${deviceId} ${passphrase}`}
            state={state}
            phrase={phrase}
            passphrase={passphrase}
          />
        </Activity>
      ) : (
        <DeviceBody model={model}>
          <YStack flex={1} alignItems="center" justifyContent="center" gap="$4" p="$5">
            <SizableText color="$textSubdued" textAlign="center">
              {describeObstacle(state)}
            </SizableText>
            {!hasCamera(state) && (
              <Button onPress={() => holder.turnOn('ulvo')}>{`Use the ${models.ulvo.name}`}</Button>
            )}
          </YStack>
        </DeviceBody>
      )}
      <YStack role="group" aria-label="Wallet" flex={1} width="100%" gap="$5">
        <PhraseSelect view={view} />
        <YStack gap="$1.5">
          <SizableText size="$bodyMdMedium">Passphrase</SizableText>
          <Input aria-label="Passphrase" placeholder="None" value={passphrase} onChangeText={setPassphrase} />
          <SizableText size="$bodySm" color="$textSubdued">
            Each opens another hidden wallet. None opens the usual one.
          </SizableText>
        </YStack>
      </YStack>
    </YStack>
  )
}
