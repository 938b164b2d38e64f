import type { MessageName, MessageOf } from '../../../protocol/messageTable'
import { AddressMethod } from './AddressMethod'
import type { Asked, PathItem } from './BundleMethod'

/** Those whose question has a path, and whose answer has the address. */
type ChainOf<Name> = Name extends `${infer Chain}GetAddress` & MessageName
  ? 'address_n' extends keyof MessageOf<Name>
    ? `${Chain}Address` extends MessageName
      ? Chain
      : never
    : never
  : never

/** For chains whose addresses need nothing but a path. */
export abstract class PathAddressMethod extends AddressMethod<PathItem, { address?: string }> {
  /** As its messages are called. */
  protected abstract readonly chain: ChainOf<MessageName>

  protected async ask({ address_n, show_display }: Asked<PathItem>) {
    const { message } = await this.typedCall(`${this.chain}GetAddress`, `${this.chain}Address`, {
      address_n,
      show_display,
    })
    return { address: message.address }
  }
}
