/*
 * Checks how device errors combine the caller's props with their class's row, and which events two
 * of them send when constructed. The first test covers precedence: fixed codes, kept codes, forced
 * toasts and values taken from params. The second listens on the shared event bus, so it has to
 * subscribe before it creates errors and unsubscribe afterwards.
 */
import { expect, onTestFinished, test } from 'vitest'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { HardwareErrorCode } from './HardwareErrorCode'
import {
  BTCPsbtTooManyUtxos,
  DeviceNotFound,
  FirmwareUpdateVersionMismatchError,
  FirmwareVersionTooLow,
  HardwareWebDeviceCommunicationError,
  KelvraHardwareError,
  NotInBootLoaderMode,
  UnknownMethod,
  UserCancel,
} from './index'

test('a device’s failure becomes its class’s code, text and values', () => {
  // The caller's code 1 loses to the row's, while the payload survives because UserCancel has no
  // toInfo. The name is the base's, so it can't tell subclasses apart.
  expect(new UserCancel({ code: 1, payload: { connectId: 'c' } })).toMatchObject({
    code: HardwareErrorCode.ActionCancelled,
    name: 'KelvraHardwareError',
    $isHardwareError: true,
    payload: { connectId: 'c' },
  })
  expect(new FirmwareUpdateVersionMismatchError({ code: 1 }).code).toBe(1)
  expect(new HardwareWebDeviceCommunicationError({ autoToast: true }).autoToast).toBe(false)
  expect(new UnknownMethod({ payload: { params: { firmwareType: EFirmwareType.BitcoinOnly } } }).key).toBe(
    ETranslations.hardware_unknown_message_error_bitcoin_only,
  )
  expect(new BTCPsbtTooManyUtxos({ payload: { params: { count: 200 } } }).info).toEqual({ count: 200 })
  // The caller's version '1' is discarded: toInfo reads only payload.params, which is absent here.
  expect(new FirmwareVersionTooLow({ info: { version: '1' } }).info).toEqual({ version: '' })
  expect(new KelvraHardwareError(new Error('sender is required')).message).toBe('sender is required')
})

test('a missing device and one in bootloader mode open their dialogs', () => {
  const shown: unknown[] = []
  const listener = (event: unknown) => shown.push(event)
  const names = [
    EAppEventBusNames.ShowHardwareErrorDialog,
    EAppEventBusNames.ShowFirmwareUpdateFromBootloaderMode,
  ] as const
  for (const name of names) appEventBus.on(name, listener)
  // Registered before the first expectation, so the listeners are removed even if one fails.
  onTestFinished(() => names.forEach((name) => appEventBus.off(name, listener)))

  expect(new DeviceNotFound({ silentMode: true }).reconnect).toBe(true)
  expect(new NotInBootLoaderMode().code).toBe(HardwareErrorCode.NotAllowInBootloaderMode)
  // Proves that both silentMode and a missing payload keep the events from being sent.
  expect(shown).toEqual([])

  const errors = [new DeviceNotFound(), new NotInBootLoaderMode({ payload: { connectId: 'c' } })]
  expect(errors).toHaveLength(2)
  // Order matters: the events must arrive as the errors were constructed, and before this line
  // runs.
  expect(shown).toEqual([
    {
      errorType: 'DEVICE_NOT_FOUND',
      errorCode: HardwareErrorCode.DeviceNotFound,
      errorMessage: 'DeviceNotFound',
      payload: undefined,
    },
    { connectId: 'c' },
  ])
})
