/*
 * Sorts the models into groups, so that a version rule can be written once for several of them.
 * The two tables are the same relation read from either side and are kept by hand: a model added
 * to one belongs in the other.
 */
import { EDeviceType } from '@shared/enums/deviceType'

export type ModelGroup = 'model_tarnel' | 'model_tarnel1s' | 'model_zelk' | 'model_havra'

const { Tarnel, Tarnel1s, TarnelAumer, Zelk, Havra, Ulvo } = EDeviceType

/**
 * Groups overlap: `model_zelk` also holds the three Tarnel models. A Tarnel1s with minimums of
 * 3.12.0 for `model_tarnel1s` and 3.10.0 for `model_zelk` therefore needs 3.12.0.
 */
export const DeviceModelToTypes: Readonly<Record<ModelGroup, readonly EDeviceType[]>> = {
  model_tarnel: [Tarnel, Tarnel1s, TarnelAumer],
  model_tarnel1s: [Tarnel1s, TarnelAumer],
  model_zelk: [Tarnel, Tarnel1s, TarnelAumer, Zelk],
  model_havra: [Havra, Ulvo],
}

/** The narrower group first: its version ranges hold before those of the wider one. */
export const DeviceTypeToModels: Readonly<Record<EDeviceType, readonly ModelGroup[]>> = {
  [Tarnel]: ['model_tarnel', 'model_zelk'],
  [Tarnel1s]: ['model_tarnel1s', 'model_tarnel', 'model_zelk'],
  [TarnelAumer]: ['model_tarnel1s', 'model_tarnel', 'model_zelk'],
  [Zelk]: ['model_zelk'],
  [Havra]: ['model_havra'],
  [Ulvo]: ['model_havra'],
  [EDeviceType.Unknown]: [],
}
