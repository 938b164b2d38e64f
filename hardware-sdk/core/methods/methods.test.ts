import { afterAll, expect, it } from 'vitest'
import { loadChain } from '@simulated-device/chains/index'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import { createConnectedSdk } from '@simulated-device/testing/createConnectedSdk'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { accountChainsAnswers, accountChainsCases } from '../../testing/methodCases/accountChainsCases'
import { bitcoinCases } from '../../testing/methodCases/bitcoinCases'
import { cardanoCases } from '../../testing/methodCases/cardanoCases'
import { ethereumCases } from '../../testing/methodCases/ethereumCases'
import { moreChainsAnswers, moreChainsCases } from '../../testing/methodCases/moreChainsCases'
import type { MethodCases } from '../../testing/methodCases/MethodCase'
import { chainMethods } from './index'

/** One call of each method. */
const cases: MethodCases = {
  ...bitcoinCases,
  ...ethereumCases,
  ...accountChainsCases,
  ...cardanoCases,
  ...moreChainsCases,
}

const questions: Question[] = []
const device = createSimulatedDevice({
  state: createDeviceState({ pin: undefined }),
  loadChain: async (type) => ({ ...(await loadChain(type)), ...accountChainsAnswers, ...moreChainsAnswers }),
  answers: { confirm: (question) => questions.push(question) > 0 },
})
const { sdk } = await createConnectedSdk({ devices: [device] })
afterAll(() => sdk.dispose())

it.each(Object.entries(cases))('%s', async (method, { params, answer, shown = [] }) => {
  questions.length = 0
  const { bluetoothId: connectId, deviceId } = device.state
  const wallet = { connectId, deviceId, useEmptyPassphrase: true }
  expect(await sdk.call({ ...wallet, method, ...params })).toEqual({ success: true, payload: answer })
  expect(questions.flatMap(({ rows }) => rows.map(({ value }) => value))).toEqual(shown)
})

it('has a case for each method', () => {
  expect(Object.keys(chainMethods).filter((method) => !(method in cases))).toEqual([])
})
