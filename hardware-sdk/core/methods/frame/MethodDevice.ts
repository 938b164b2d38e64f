import type { AnyMessage, MessageName, MessageOf } from '../../../protocol/messageTable'
import type { Features } from '../../facts/Features'

export type Answer<Name extends MessageName> = Extract<AnyMessage, { type: Name }>

export type TypedCall = <Request extends MessageName, Expected extends MessageName>(
  type: Request,
  resType: Expected | readonly Expected[],
  message?: MessageOf<Request>,
) => Promise<Answer<Expected>>

/** What a chain's method asks of the device that it runs on. */
export type MethodDevice = {
  readonly features: Features | undefined
  /** "v1" for older firmware, whose EVM messages differ. */
  readonly messageVersion: 'latest' | 'v1'
  readonly commands: { typedCall: TypedCall }
}
