import { SimpleDbEntityBase } from './SimpleDbEntityBase'

/** An entity whose value is a list. */
export abstract class SimpleDbListEntity<Item> extends SimpleDbEntityBase<Item[]> {
  protected override isValue(value: unknown): value is Item[] {
    return Array.isArray(value)
  }
}
