/*
 * Runs bundles of accounts from several networks against a simulated device and checks grouping,
 * order and failure. Bad items and old firmware cost just the account concerned, while a rejection
 * on the device ends the whole call, both for `AllNetworkGetAddress` and for the variant that
 * reports item by item.
 */
import { expect, it, vi } from 'vitest'
import { createMethodRunner, exampleFeatures } from '@simulated-device/testing/createMethodRunner'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { AllNetworkGetAddress } from './AllNetworkGetAddress'
import { AllNetworkGetAddressByLoop } from './AllNetworkGetAddressByLoop'

const bitcoin = { network: 'btc', path: "m/84'/0'/0'" }
const ethereum = { network: 'evm', path: "m/44'/60'/0'/0/0" }
const near = { network: 'near', path: "m/44'/397'/0'" }
const { CallMethodInvalidParameter, CallMethodNeedUpgradeFirmware, ActionCancelled } = HardwareErrorCode

it('asks together what one method answers, and keeps the order', async () => {
  const { run, sent } = createMethodRunner()
  const other = { network: 'ltc', path: "m/49'/2'/0'" }
  const answers = await run(AllNetworkGetAddress, { bundle: [bitcoin, ethereum, other] })
  // Three items make two messages: `btc` and `ltc` both have account paths, so one batch answers
  // them, and it goes out before the Ethereum question that stood between them.
  expect(sent.map(({ type }) => type)).toEqual(['BatchGetPublickeys', 'EthereumGetAddressKelvra'])
  expect(answers).toMatchObject([
    { ...bitcoin, success: true, payload: { xpub: expect.stringMatching(/^zpub/) } },
    { ...ethereum, success: true, payload: { address: '0x9858EfFD232B4033E47d90003D41EC34EcaEda94' } },
    { ...other, success: true, payload: { xpub: expect.stringMatching(/^Mtub/) } },
  ])
})

it('lets an account fail alone', async () => {
  const { run } = createMethodRunner({
    features: { ...exampleFeatures, kelvra_device_type: 'ZELK', kelvra_firmware_version: '2.4.0' },
  })
  // The first account works. The next two fail on a path that can't be read and a network that
  // isn't known, and `near` fails because this device's firmware is too old for it.
  const bundle = [ethereum, { network: 'evm', path: 'nowhere' }, { network: 'moon', path: 'm' }, near]
  const answers = await run(AllNetworkGetAddress, { bundle })
  expect(answers.map(({ payload }) => payload.code)).toEqual([
    undefined,
    CallMethodInvalidParameter,
    CallMethodInvalidParameter,
    CallMethodNeedUpgradeFirmware,
  ])
})

it('ends with a rejection, also when it tells one after the other', async () => {
  // Confirms the first screen and rejects each later one.
  const press = vi.fn().mockReturnValueOnce(true).mockReturnValue(false)
  const { run, shown } = createMethodRunner({ press })
  const onLoopItemResponse = vi.fn()
  const onAllItemsResponse = vi.fn()
  const bundle = [ethereum, near, ethereum]
  const asking = run(AllNetworkGetAddressByLoop, { bundle, onLoopItemResponse, onAllItemsResponse })
  await expect(asking).rejects.toMatchObject({ errorCode: ActionCancelled })
  expect(onLoopItemResponse.mock.calls).toMatchObject([[{ ...ethereum, success: true }]])
  expect(onAllItemsResponse.mock.calls).toMatchObject([[undefined, { code: ActionCancelled }]])
  // The rejection comes at `near`, the second screen, so the third account is not shown any more.
  expect(shown).toHaveLength(2)
  await expect(run(AllNetworkGetAddress, { bundle })).rejects.toMatchObject({ errorCode: ActionCancelled })
})
