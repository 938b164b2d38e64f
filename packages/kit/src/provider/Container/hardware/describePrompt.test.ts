import { expect, test, vi } from 'vitest'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import { UI_REQUEST, UI_RESPONSE } from '@hardware-sdk/core/definitions/events'
import type { HardwareSDK } from '@hardware-sdk/core/HardwareSDK'
import { FIRST_EVM_ADDRESS_PATH as path } from '@shared/constants/derivationPaths'
import { ETranslations } from '@shared/locale/ETranslations'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { describePrompt } from './describePrompt'

const standard = { path, useEmptyPassphrase: true }
const hash = 'ab'.repeat(32)

test.each<[string, (sdk: HardwareSDK, ...ids: [string, string]) => Promise<unknown>, ETranslations]>([
  [
    'the passphrase of a wallet that has none',
    (sdk, ...ids) => sdk.evmGetAddress(...ids, standard),
    ETranslations.hardware_passphrase_none_desc,
  ],
  [
    'the passphrase of a known hidden wallet',
    (sdk, ...ids) => sdk.evmGetAddress(...ids, { path, passphraseState: 'hidden' }),
    ETranslations.hardware_passphrase_desc,
  ],
  [
    'the passphrase of a new hidden wallet',
    (sdk, connectId) => sdk.getPassphraseState(connectId, { initSession: true }),
    ETranslations.hardware_passphrase_new_on_device_desc,
  ],
  [
    'a message of which it shows only hashes',
    (sdk, ...ids) => sdk.evmSignTypedData(...ids, { ...standard, domainHash: hash, messageHash: hash }),
    ETranslations.hardware_confirm_message_desc,
  ],
])('says what to do when a device asks for %s', async (_, call, description) => {
  const device = createSimulatedDevice({
    state: createDeviceState({ pin: undefined, hasPassphrases: true, arePassphrasesTypedHere: true }),
  })
  const { backgroundApi, sdk } = await createHardwareTestSet([device])
  await backgroundApi.serviceHardware.init()
  const changeState = vi.spyOn(backgroundApi.serviceHardwareUI, 'changeState')
  sdk.on(UI_REQUEST.REQUEST_PASSPHRASE, () =>
    sdk.uiResponse({
      type: UI_RESPONSE.RECEIVE_PASSPHRASE,
      payload: { value: '', passphraseOnDevice: true },
    }),
  )
  await call(sdk, device.state.bluetoothId, device.state.deviceId)
  const states = await Promise.all(changeState.mock.calls.map(([change]) => change(undefined)))
  const asked = states.flatMap((state) => (state?.action === UI_REQUEST.REQUEST_BUTTON ? [state] : []))
  expect(asked.map((state) => describePrompt(state)?.description)).toContain(description)
})
