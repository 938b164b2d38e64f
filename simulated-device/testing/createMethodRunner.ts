/*
 * Runs SDK methods straight against the firmware's handlers in memory. run() builds a method,
 * checks it against the features and gives it a device whose typedCall() passes each message
 * through the codec to send(). send() either starts a handler or hands the message to the one that
 * is waiting, and the handler reaches the owner and the keys through side. The current exchange is
 * shared by all calls of a runner, so runs have to follow one another and not overlap.
 */
import { IFRAME } from '@hardware-sdk/core/definitions/events'
import type { Features } from '@hardware-sdk/core/facts/Features'
import type { BaseMethod, CallMessage } from '@hardware-sdk/core/methods/frame/BaseMethod'
import type { MethodDevice, TypedCall } from '@hardware-sdk/core/methods/frame/MethodDevice'
import { preCheckDeviceSupport } from '@hardware-sdk/core/methods/frame/preCheckDeviceSupport'
import { toDeviceError } from '@hardware-sdk/core/session/toDeviceError'
import { isOneOf } from '@hardware-sdk/protocol/isOneOf'
import { decodeMessage, encodeMessage } from '@hardware-sdk/protocol/messageCodec'
import type { AnyMessage, MessageName } from '@hardware-sdk/protocol/messageTable'
import { Enum_Capability } from '@hardware-sdk/protocol/numbers'
import { mnemonicToSeedSync } from '@secret/phrasesAndKeys'
import { loadChain } from '../chains/index'
import { deriveDeviceKey } from '../firmware/deriveDeviceKey'
import { DeviceFailure, type DeviceHandlers, type DeviceSide, type Question } from '../firmware/DeviceSide'
import { Exchange } from '../firmware/Exchange'
import { runHandler } from '../firmware/runHandler'

/** The phrase that everybody's examples are of. */
export const examplePhrase = `${'abandon '.repeat(11)}about`

/**
 * The values of a numeric TypeScript enum include its names, so the filter leaves just the
 * numbers, and the example device has every capability.
 */
export const exampleFeatures: Features = {
  device_id: 'device',
  kelvra_device_type: 'ULVO',
  kelvra_firmware_version: '4.20.0',
  initialized: true,
  capabilities: Object.values(Enum_Capability).filter((value) => typeof value === 'number'),
}

type MethodRunnerOptions = {
  phrase?: string
  passphrase?: string
  /** Replace the examples. */
  features?: Features
  messageVersion?: MethodDevice['messageVersion']
  /** What the device's owner does with a question: true is Confirm. */
  press?: (question: Question) => boolean
  handlers?: DeviceHandlers
}

/** As the bytes between app and device bring it. */
const carry = (type: MessageName, message: object): AnyMessage => {
  // The receiver gets a decoded copy and not the sender's object, so whatever the codec drops or
  // changes shows up in tests.
  const { number, payload } = encodeMessage(type, message)
  return decodeMessage(number, payload)
}

/** Runs single methods on a device of any model and firmware, without a transport or a session. */
export function createMethodRunner({
  phrase = examplePhrase,
  passphrase = '',
  features = exampleFeatures,
  messageVersion = 'latest',
  press = () => true,
  handlers,
}: MethodRunnerOptions = {}) {
  const seed = mnemonicToSeedSync(phrase, passphrase)
  /** All that the device was asked and has shown. */
  const sent: AnyMessage[] = []
  const shown: Question[] = []
  let exchange = new Exchange()

  const side: DeviceSide = {
    confirm: async (question) => {
      // Recorded before the answer, so shown has the rejected questions as well.
      shown.push(question)
      if (!press(question)) throw new DeviceFailure('Failure_ActionCancelled', 'Rejected')
    },
    ask: (question, expected) => exchange.ask(question, expected),
    getKey: async ({ address_n = [], curve }) => deriveDeviceKey({ seed, address_n, curve }),
    getPhrase: async () => ({ mnemonic: phrase, passphrase, seed }),
  }

  const send = (request: AnyMessage): Promise<AnyMessage> => {
    sent.push(request)
    // An answer to ask() belongs to the handler that is waiting for it. Any other message begins a
    // new exchange and leaves an unfinished one behind.
    if (exchange.isWaitingFor(request)) return exchange.goOn(request)
    exchange = new Exchange()
    return exchange.begin(async () =>
      runHandler({ handlers: handlers ?? (await loadChain(request.type)), request, device: side }),
    )
  }

  const typedCall: TypedCall = async (type, resType, message = {}) => {
    const said = await send(carry(type, message))
    const answer = carry(said.type, said.message)
    // One expected type or a list of them will do. A Failure that isn't among them becomes the
    // SDK's own error, and any other answer a plain one.
    if (isOneOf(answer, typeof resType === 'string' ? [resType] : resType)) return answer
    throw answer.type === 'Failure' ? toDeviceError(answer.message) : new Error(`Unexpected: ${answer.type}`)
  }

  const device: MethodDevice = { features, messageVersion, commands: { typedCall } }

  // NoInfer leaves Params to be inferred from Method alone, so wrong params are a type error and
  // don't widen the type.
  const run = async <Params extends object, Result>(
    Method: new (message: CallMessage<Params>) => BaseMethod<Params, Result>,
    params: NoInfer<Params>,
  ): Promise<Result> => {
    const method = new Method({ id: 1, type: IFRAME.CALL, payload: { method: Method.name, ...params } })
    method.init()
    // Comes before the device is set, so an unsupported method fails without having sent anything.
    preCheckDeviceSupport(device, method)
    method.device = device
    return method.run()
  }

  return { run, device, sent, shown }
}
