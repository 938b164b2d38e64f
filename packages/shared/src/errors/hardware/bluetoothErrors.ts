/*
 * Error classes for failures around Bluetooth: switching it on, permissions, scanning, pairing and
 * characteristics. Each class is an empty extension of a base that defineHardwareError builds from
 * one row, so the behaviour sits there and a row only supplies data. The row's code replaces
 * whatever code the caller passes, while message and key are defaults that give way to a non-empty
 * message or key from the caller.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { HardwareErrorCode } from '../HardwareErrorCode'
import { defineHardwareError } from './defineHardwareError'

export class NeedBluetoothTurnedOn extends defineHardwareError({
  code: HardwareErrorCode.BlePermissionError,
  message: 'NeedBluetoothTurnedOn',
  key: ETranslations.hardware_bluetooth_need_turned_on_error,
}) {}

/**
 * A check for BleLocationError matches this class and not BleLocationServiceError, which carries
 * BleLocationServicesDisabled.
 */
export class NeedBluetoothPermissions extends defineHardwareError({
  code: HardwareErrorCode.BleLocationError,
  message: 'NeedBluetoothPermissions',
  key: ETranslations.hardware_bluetooth_requires_permission_error,
}) {}

export class BleLocationServiceError extends defineHardwareError({
  code: HardwareErrorCode.BleLocationServicesDisabled,
  message: 'BleLocationServiceError',
  key: ETranslations.hardware_device_ble_location_disabled,
}) {}

export class BleScanError extends defineHardwareError({
  code: HardwareErrorCode.BleScanError,
  message: 'BleScanError',
  key: ETranslations.hardware_device_ble_scan_error,
}) {}

export class BleAlreadyConnectedError extends defineHardwareError({
  code: HardwareErrorCode.BleAlreadyConnected,
  message: 'BleAlreadyConnectedError',
  key: ETranslations.hardware_device_ble_already_connected,
}) {}

export class DeviceNotBonded extends defineHardwareError({
  code: HardwareErrorCode.BleDeviceNotBonded,
  message: 'DeviceNotBonded',
  key: ETranslations.feedback_bluetooth_unpaired,
}) {}

/**
 * Shares its code with DeviceNotBonded, so a check on the code alone can't tell the two apart. The
 * default text can, but that text is also the one of DeviceBondError, which has a code of its own.
 */
export class BleDeviceBondedCanceled extends defineHardwareError({
  code: HardwareErrorCode.BleDeviceNotBonded,
  message: 'BleDeviceBondedCanceled',
  key: ETranslations.feedback_bluetooth_pairing_failed,
}) {}

export class DeviceBondError extends defineHardwareError({
  code: HardwareErrorCode.BleDeviceBondError,
  message: 'DeviceBondError',
  key: ETranslations.feedback_bluetooth_pairing_failed,
}) {}

export class BleWriteCharacteristicError extends defineHardwareError({
  code: HardwareErrorCode.BleWriteCharacteristicError,
  message: 'BleWriteCharacteristicError',
  key: ETranslations.hardware_device_need_restart,
}) {}

export class BleCharacteristicNotifyChangeFailure extends defineHardwareError({
  code: HardwareErrorCode.BleCharacteristicNotifyChangeFailure,
  message: 'BleCharacteristicNotifyChangeFailure',
  key: ETranslations.feedback_bluetooth_issue,
}) {}
