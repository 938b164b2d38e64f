import type { MessageName } from '../../../protocol/messageTable'
import { AddressMethod } from './AddressMethod'
import type { Asked, PathItem } from './BundleMethod'

type ChainOf<Name> = Name extends `${infer Chain}GetAddress`
  ? `${Chain}Address` extends MessageName
    ? Chain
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
