import { UI_REQUEST, type DeviceMode } from '../../definitions/events'
import { validatePath } from '../helpers/paths'
import { BaseMethod } from './BaseMethod'
import { validateParams, type ParamRule } from './validateParams'

export type PathItem = { path: string | number[]; showOnKelvra?: boolean | null }

type Bundled<Item> = Item | { bundle: Item[] }

/** An item as the device is asked for it. */
export type Asked<Item> = Item & { address_n: number[]; show_display: boolean }

const hasList = <Item>(payload: Bundled<Item>): payload is { bundle: Item[] } =>
  typeof payload === 'object' && payload !== null && 'bundle' in payload && Boolean(payload.bundle)

const listItems = <Item>(payload: Bundled<Item>): Item[] => (hasList(payload) ? payload.bundle : [payload])

/**
 * For one item, or for a list of them in `bundle`. The answer is a list where the call had one. Paths are read first:
 * a missing one is told as a wrong path.
 */
export abstract class BundleMethod<Item extends PathItem, Result> extends BaseMethod<
  Bundled<Item>,
  Result | Result[]
> {
  hasBundle = false
  override allowDeviceMode: readonly DeviceMode[] = [UI_REQUEST.NOT_INITIALIZE]
  params: Asked<Item>[] = []

  protected readonly minPathLength: number = 3
  protected readonly showsByDefault: boolean = true
  /** What an item carries beside its path. */
  protected readonly itemRules: readonly ParamRule[] = []

  init(): void {
    this.checkDeviceId = true
    this.hasBundle = hasList(this.payload)
    const items = listItems<Item>(this.payload)
    validateParams({ bundle: items }, [{ name: 'bundle', type: 'array' }])
    this.params = items.map((item) => this.readItem(item))
  }

  protected readItem(item: Item): Asked<Item> {
    const address_n = validatePath(item.path, this.minPathLength)
    validateParams(item, [
      { name: 'path', required: true },
      { name: 'showOnKelvra', type: 'boolean' },
      ...this.itemRules,
    ])
    return { ...item, address_n, show_display: item.showOnKelvra ?? this.showsByDefault }
  }

  protected answer(results: Result[]): Result | Result[] {
    const [first] = results
    return this.hasBundle || first === undefined ? results : first
  }
}
