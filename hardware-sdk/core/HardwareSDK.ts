/*
 * Derives the signatures of all calls from the tables of method classes, so a class added to a
 * table becomes callable without a declaration here. Conditional types take the parameters and the
 * result out of each class, and the mapped types put them into functions. Chain methods want a
 * connect id and a device id, device methods only a connect id, and general methods neither.
 */
import type { DeviceCommonParams } from '@shared/types/deviceParams'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import type { SdkMessage, UiResponse } from './definitions/events'
import type { BaseMethod, CommonPayload } from './methods/frame/BaseMethod'
import type { Asked, BundleMethod } from './methods/frame/BundleMethod'
import type { chainMethods, deviceMethods, generalMethods } from './methods/index'
import type { ReleaseSettings } from './releases/ReleaseSource'

/** Failures are told, not thrown. */
export type SdkResponse<Payload> =
  | { success: true; payload: Payload }
  | { success: false; payload: HardwareErrorPayload }

/**
 * `isSilent` is picked out by name because it changes the call's course: a silent call waits for a
 * busy device instead of ending the call that holds it.
 */
type ChainCall<Params, Result> = (
  connectId: string,
  deviceId: string,
  params: Partial<DeviceCommonParams> & Pick<CommonPayload, 'isSilent'> & Params,
) => Promise<SdkResponse<Result>>

/**
 * A class that fits both branches takes the first and gets two overloads: one item gives one
 * result, `{ bundle: [a, b] }` gives a list. The item type is read from `params`, not from the
 * class's first type argument.
 */
type NamedMethod<Method> = Method extends BundleMethod<infer _Item, infer Result> & {
  params: Asked<infer Item>[]
}
  ? ChainCall<Item, Result> & ChainCall<{ bundle: Item[] }, Result[]>
  : Method extends BaseMethod<infer Params, infer Result>
    ? ChainCall<Params, Result>
    : never

export type ChainCalls = {
  [Name in keyof typeof chainMethods]: NamedMethod<InstanceType<(typeof chainMethods)[Name]>>
}

/**
 * `never[]` lets classes with any constructor parameters into a table.
 */
type MethodTable = Record<string, abstract new (...args: never[]) => BaseMethod>

/** Left out where nothing in them is required. */
type Given<Params> = object extends Params ? [params?: Params] : [params: Params]

/**
 * The common fields are all optional, so a method's own fields decide whether `Given` lets the
 * argument be left out: `{ a?: string }` does, `{ a: string }` doesn't.
 */
type ParamsOf<Method> = Method extends BaseMethod<infer Params> ? Partial<CommonPayload> & Params : never
type ResultOf<Method> = Method extends BaseMethod<infer _Params, infer Result> ? Result : never

type DeviceCalls<Table extends MethodTable> = {
  [Name in keyof Table]: (
    connectId: string,
    ...params: Given<ParamsOf<InstanceType<Table[Name]>>>
  ) => Promise<SdkResponse<ResultOf<InstanceType<Table[Name]>>>>
}

type GeneralCalls<Table extends MethodTable> = {
  [Name in keyof Table]: (
    ...params: Given<ParamsOf<InstanceType<Table[Name]>>>
  ) => Promise<SdkResponse<ResultOf<InstanceType<Table[Name]>>>>
}

export type { SdkMessage } from './definitions/events'

type Controls = {
  /** Before the first call. */
  init: (settings: ReleaseSettings) => Promise<boolean>
  /** Any method, by its name. */
  call: (params: CommonPayload & Record<string, unknown>) => Promise<SdkResponse<unknown>>
  /** Answers the question that was asked last. */
  uiResponse: (response: UiResponse) => void
  /** Ends the calls of all devices, whichever is named. */
  cancel: (connectId?: string) => void
  /** By a message's type, or all of them by `UI_EVENT`. */
  on: (event: string, listener: (message: SdkMessage) => void) => void
  off: (event: string, listener: (message: SdkMessage) => void) => void
  removeAllListeners: () => void
  dispose: () => void
}

/** The way to hardware wallets. */
export type HardwareSDK = ChainCalls &
  DeviceCalls<typeof deviceMethods> &
  GeneralCalls<typeof generalMethods> &
  Controls
