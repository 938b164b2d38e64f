/*
 * Keeps a single piece of state, the screen in view, and derives the whole device from it. From
 * home, one way leads straight to a code with the wallet's keys, the other through the scanner to
 * a request, and on Yes to a code with the answer. Steps that can fail go through `show`, which
 * turns an error into the problem screen. Each screen hands `DeviceBody` the handlers for its No
 * and Yes buttons.
 */
import { useState } from 'react'
import { Button, Icon, SizableText, YStack } from '@components/index'
import { platform } from '@platform/index'
import type { CameraSource } from '@platform/ports/camera'
import type { Ur } from '@shared/ur/Ur'
import type { AirGapRequest } from '../air-gap/createAirGapSigner'
import { openSigner } from '../air-gap/openSigner'
import { CodeScanner } from './CodeScanner'
import { CodeScreen } from './CodeScreen'
import { DeviceBody } from './DeviceBody'
import { LongScreen } from './LongScreen'
import { QuestionScreen } from './QuestionScreen'

type Shown =
  | { kind: 'home' }
  | { kind: 'code'; ur: Ur }
  | { kind: 'scanner'; source: CameraSource }
  | { kind: 'request'; request: AirGapRequest }
  | { kind: 'problem'; text: string }

/**
 * Exactly what `openSigner` takes, so the props can be handed on whole.
 */
type AirGapDeviceProps = Parameters<typeof openSigner>[0]

/** Goes from one screen to the next: it reads a request, asks its owner, and shows the answer. */
export function AirGapDevice(wallet: AirGapDeviceProps) {
  const [shown, setShown] = useState<Shown>({ kind: 'home' })
  const { state } = wallet
  const goHome = () => setShown({ kind: 'home' })

  // The screen before stays until `find` settles. As `find` is async, an error thrown at once,
  // such as by `answer()`, is caught just like a late one.
  const show = async (find: () => Promise<Shown>) => {
    try {
      setShown(await find())
    } catch (error) {
      setShown({ kind: 'problem', text: error instanceof Error ? error.message : String(error) })
    }
  }
  // Opens a signer for this step alone; none is kept in the state.
  const showKeys = () => show(async () => ({ kind: 'code', ur: (await openSigner(wallet)).showFirstKeys() }))
  const read = (ur: Ur) =>
    show(async () => ({ kind: 'request', request: (await openSigner(wallet)).read(ur) }))

  switch (shown.kind) {
    case 'home':
      return (
        <DeviceBody model={state.model}>
          <YStack flex={1} justifyContent="center" gap="$3" p="$5">
            <Icon name="QrCodeOutline" size="$8" color="$iconSubdued" alignSelf="center" />
            <SizableText mb="$2" color="$textSubdued" textAlign="center">
              Connected to nothing. It shows codes and looks at others.
            </SizableText>
            <Button variant="primary" onPress={showKeys}>
              Connect a wallet
            </Button>
            {platform.camera.canSeeWindows && (
              <Button onPress={() => setShown({ kind: 'scanner', source: 'window' })}>
                Look at another window
              </Button>
            )}
            <Button onPress={() => setShown({ kind: 'scanner', source: 'camera' })}>Use the camera</Button>
          </YStack>
        </DeviceBody>
      )
    // Without `onConfirm`, Yes does nothing here: only a complete message leads on to a request.
    // No, or the loss of the watched window, leads home.
    case 'scanner':
      return (
        <DeviceBody model={state.model} onReject={goHome}>
          <CodeScanner source={shown.source} onRead={read} onWindowLost={goHome} />
        </DeviceBody>
      )
    // `answer()` runs only on Yes. Rejecting goes home without calling it, and the request is
    // dropped with the state.
    case 'request':
      return (
        <DeviceBody
          model={state.model}
          onReject={goHome}
          onConfirm={() => show(async () => ({ kind: 'code', ur: shown.request.answer() }))}
        >
          <QuestionScreen question={shown.request.question} />
        </DeviceBody>
      )
    case 'code':
      return (
        <DeviceBody model={state.model} onReject={goHome} onConfirm={goHome}>
          <CodeScreen ur={shown.ur} />
        </DeviceBody>
      )
    case 'problem':
      return (
        <DeviceBody model={state.model} onReject={goHome} onConfirm={goHome}>
          <LongScreen title="It can’t do that">
            <SizableText color="$textSubdued">{shown.text}</SizableText>
          </LongScreen>
        </DeviceBody>
      )
  }
}
