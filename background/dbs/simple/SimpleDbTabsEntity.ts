import type { WebTab } from '@shared/types/webTab'
import { SimpleDbEntityBase } from './SimpleDbEntityBase'

type StoredTabs = { tabs: WebTab[] }

/** An entity whose value are tabs of the browser. */
export abstract class SimpleDbTabsEntity extends SimpleDbEntityBase<StoredTabs> {
  protected override isValue(value: unknown): value is StoredTabs {
    return super.isValue(value) && Array.isArray(value.tabs)
  }
}
