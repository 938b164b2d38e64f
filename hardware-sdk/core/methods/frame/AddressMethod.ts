import { UI_REQUEST } from '../../definitions/events'
import { serializedPath } from '../helpers/paths'
import { BundleMethod, type Asked, type PathItem } from './BundleMethod'
import { validateResults, type Complete } from './validateResult'

type WithPath<Told> = { path: string } & Told

/** Asks the device for one address after the other, and tells each as soon as it is there. */
export abstract class AddressMethod<
  Item extends PathItem,
  Told extends { address?: string },
  Required extends keyof Told & string = never,
> extends BundleMethod<Item, WithPath<Complete<Told, Required | 'address'>>> {
  /** Without the address and these, an answer counts as none. */
  protected readonly alsoRequired: readonly Required[] = []

  /** What the device tells of one item. */
  protected abstract ask(item: Asked<Item>): Promise<Told>

  async run() {
    const results: WithPath<Told>[] = []
    for (const item of this.params) {
      const path = serializedPath(item.address_n)
      const told = await this.ask(item)
      results.push({ path, ...told })
      this.postMessage({ type: UI_REQUEST.PREVIOUS_ADDRESS, payload: { path, address: told.address } })
    }
    validateResults(results, ['address', ...this.alsoRequired], { expectedLength: this.params.length })
    return this.answer(results)
  }
}
