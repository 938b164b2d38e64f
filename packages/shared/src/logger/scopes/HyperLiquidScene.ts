/*
 * Records calls to the HyperLiquid exchange in the local log and prepares failures for such
 * records. The scene has one method per kind of call, each returning the call as given. Order code
 * can go through the dispatcher, which picks the method from an action name. The two error helpers
 * both read fields from a value of unknown type without assuming it is an Error.
 */
import { BaseScene, LogToLocal } from '../base'

/** One call of the exchange: its context, what was sent, what came back. */
type Call = object

export class HyperLiquidScene extends BaseScene {
  @LogToLocal() setReferrer(call: Call) {
    return call
  }

  @LogToLocal() updateLeverage(call: Call) {
    return call
  }

  @LogToLocal() updateIsolatedMargin(call: Call) {
    return call
  }

  @LogToLocal() approveBuilderFee(call: Call) {
    return call
  }

  @LogToLocal() approveAgent(call: Call) {
    return call
  }

  @LogToLocal() removeAgent(call: Call) {
    return call
  }

  @LogToLocal() placeOrder(call: Call) {
    return call
  }

  @LogToLocal() orderOpen(call: Call) {
    return call
  }

  @LogToLocal() ordersClose(call: Call) {
    return call
  }

  @LogToLocal() multiOrder(call: Call) {
    return call
  }

  @LogToLocal() setPositionTpsl(call: Call) {
    return call
  }

  @LogToLocal() cancelOrder(call: Call) {
    return call
  }

  @LogToLocal() withdraw(call: Call) {
    return call
  }
}

/**
 * Serves twice: as the list searched at run time and, through "as const", as the source of the
 * method names in the dispatcher's type. A name added here must also be a method of the scene, or
 * the Pick below fails to compile.
 */
const orderActions = ['orderOpen', 'ordersClose', 'multiOrder', 'setPositionTpsl'] as const

/** Each way to place an order has a method of its own; an unknown one counts as a plain order. */
export function dispatchHyperLiquidOrderLog({
  scene,
  action,
  payload,
}: {
  /**
   * Asks just for the order methods, so any object with those five will do in place of a whole
   * scene.
   */
  scene: Pick<HyperLiquidScene, 'placeOrder' | (typeof orderActions)[number]>
  action?: string | null
  payload: Call
}): void {
  // "multiOrder" calls scene.multiOrder(payload), while null, undefined or "twapOrder" finds no
  // match and calls placeOrder. Calling through the scene keeps it as "this" within the method.
  scene[orderActions.find((known) => known === action) ?? 'placeOrder'](payload)
}

/**
 * The guard is needed because Reflect.get throws on anything but an object; a thrown string or
 * null gives undefined instead.
 */
const readField = ({ error, name }: { error: unknown; name: string }): unknown =>
  typeof error === 'object' && error !== null ? Reflect.get(error, name) : undefined

/** The exchange's own answer, when the failure carries one. */
export const extractHyperLiquidErrorResponse = (error: unknown): unknown =>
  readField({ error, name: 'response' })

type HyperLiquidErrorRecord = {
  name?: string
  message: string
  response?: unknown
  status?: unknown
  code?: unknown
}

/**
 * Turns anything thrown into a plain record, and gives undefined for a falsy value. An Error
 * brings its name and message, any other value just its text: the string "timeout" becomes {
 * message: "timeout" }. Response, status and code appear as keys when there is something to show;
 * a status of 0 is still kept, as it is tested against undefined.
 */
export function serializeHyperLiquidError(error: unknown): HyperLiquidErrorRecord | undefined {
  if (!error) return undefined
  const [response, status, code] = ['response', 'status', 'code'].map((name) => readField({ error, name }))
  return {
    ...(error instanceof Error ? { name: error.name, message: error.message } : { message: String(error) }),
    ...(response ? { response } : {}),
    ...(status !== undefined && { status }),
    ...(code ? { code } : {}),
  }
}
