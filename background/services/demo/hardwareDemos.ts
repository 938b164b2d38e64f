/*
 * Times calls to a hardware device in two ways: five requests one after another, or one request
 * for six accounts. Both start with `reach`, which restarts the clock, checks the ids and gets the
 * SDK. The results are logged and also returned.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { convertDeviceResponse } from '@chains/base/hardware/convertDeviceResponse'
import { KelvraLocalError } from '@shared/errors'
import { defaultLogger } from '@shared/logger/defaultLogger'

// How long devices take: each step is logged as it begins and as it ends.

type Device = { backgroundApi: BackgroundApi; connectId?: string; deviceId?: string }

const { perf } = defaultLogger.app

/**
 * Goes beside the bundle, once per request, while `silently` is spread into each entry of a
 * bundle.
 */
const standardWallet = { passphraseState: '', useEmptyPassphrase: true }
const silently = { showOnKelvra: false }

async function reach({ backgroundApi, connectId, deviceId }: Device) {
  perf.resetTimestamp()
  // Checked before the SDK is asked for. It also narrows both ids to strings for the callers.
  if (!connectId || !deviceId) throw new KelvraLocalError('connectId or deviceId is undefined')
  perf.logTime({ message: 'getSDKInstance' })
  const sdk = await backgroundApi.serviceHardware.getSDKInstance({ connectId })
  perf.logTime({ message: 'getSDKInstanceDone' })
  return { sdk, connectId, deviceId }
}

/**
 * Logs before and after the call and passes the response on unchanged. Of a list just the first
 * item is logged. If the call rejects, there is no "done" line and the error reaches the caller.
 */
async function logStep<Response extends { payload: unknown }>(
  message: string,
  call: () => Promise<Response>,
): Promise<Response> {
  perf.logTime({ message })
  const response = await call()
  const { payload } = response
  perf.logTime({ message: `${message} done`, data: Array.isArray(payload) ? payload[0] : payload })
  return response
}

export async function demoHwGetBtcPublicKeysByLoop(device: Device) {
  const { sdk, connectId, deviceId } = await reach(device)
  const getBtcKey = (path: string) =>
    sdk.btcGetPublicKey(connectId, deviceId, {
      ...standardWallet,
      bundle: [{ ...silently, path, coin: 'btc' }],
    })
  // Each step is awaited before the next begins, so the times don't overlap. The `1'` in the third
  // place is the second account, as counting starts at 0.
  const response1 = await logStep('btc1', () => getBtcKey("m/49'/0'/1'"))
  const response2 = await logStep('btc2', () => getBtcKey("m/44'/0'/1'"))
  const response3 = await logStep('btc3', () => getBtcKey("m/84'/0'/1'"))
  const response4 = await logStep('btc4', () => getBtcKey("m/86'/0'/1'"))
  const response5 = await logStep('evm1', () =>
    sdk.evmGetAddress(connectId, deviceId, {
      ...standardWallet,
      bundle: [{ ...silently, path: "m/44'/60'/0'/0/0" }],
    }),
  )
  const responses = { response1, response2, response3, response4, response5 }
  perf.logTime({ message: '-------- demoHwGetBtcPublicKeysByLoop Done', data: responses })
  return responses
}

/**
 * Four kinds of Bitcoin address, told apart by the first number of the path, then Ethereum and
 * Solana. Solana's keys are on ed25519, where just hardened steps can be derived, so its last step
 * is marked too.
 */
const accounts = [
  { network: 'btc', path: "m/49'/0'/0'/0/0" },
  { network: 'btc', path: "m/44'/0'/0'/0/0" },
  { network: 'btc', path: "m/86'/0'/0'/0/0" },
  { network: 'btc', path: "m/84'/0'/0'/0/0" },
  { network: 'evm', path: "m/44'/60'/0'/0/0" },
  { network: 'sol', path: "m/44'/501'/0'/0'" },
]

/** All of them by one request. */
export async function demoHwGetAllNetworkAddresses(device: Device) {
  const { sdk, connectId, deviceId } = await reach(device)
  perf.logTime({ message: 'demoHwGetAllNetworkAddresses' })
  // Gives each entry its own `showOnKelvra`, since that setting is read per entry, not per
  // request.
  const bundle = accounts.map((account) => ({ ...account, ...silently }))
  const results = await convertDeviceResponse(() =>
    sdk.allNetworkGetAddress(connectId, deviceId, { ...standardWallet, bundle }),
  )
  perf.logTime({
    message: '-------- demoHwGetAllNetworkAddresses Done',
    data: results.map(({ payload }) => ('address' in payload ? payload.address : undefined)),
  })
  return results
}
