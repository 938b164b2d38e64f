/*
 * Pins the order in which `describeDevice` falls back from one source of a display name to the
 * next.
 */
import { expect, it } from 'vitest'
import { platform } from '@platform/index'
import { describeDevice } from './deviceInfo'

/**
 * The other facts come from the platform: a `modelId` among them would win over "Test system" in
 * the fourth row.
 */
const named = { ...platform.device.facts, name: "Ana's phone", modelName: 'Model 7', manufacturer: 'Maker' }

it.each([
  ['the name given by the owner', named, false, "Ana's phone"],
  ['the model on iOS', named, true, 'Model 7'],
  ['the model of a nameless device', { ...named, name: '' }, false, 'Model 7'],
  ['the system', { ...named, name: undefined, modelName: undefined }, true, 'Test system'],
  ['the maker', { ...named, name: undefined, modelName: undefined, osName: undefined }, false, 'Maker'],
])('shows %s', (_, facts, isNativeIOS, expected) => {
  expect(describeDevice({ facts, isNativeIOS }).displayName).toBe(expected)
})
