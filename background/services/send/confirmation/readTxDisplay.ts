import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { TxDisplay, TxDisplayComponent } from '@shared/types/txDisplay'

/** Kinds that this version doesn't know go through: what is signed must not be shown without them. */
const isComponent = (value: unknown): value is TxDisplayComponent =>
  isPlainObject(value) && typeof value.type === 'string'

/** A display as the wallet server sent it. One that can't be shown or says nothing of what is signed counts as none. */
export function readTxDisplay(display: unknown): TxDisplay | undefined {
  if (!isPlainObject(display)) return undefined
  const { title, components, alerts = [] } = display
  if (!Array.isArray(components) || !components.every(isComponent) || !Array.isArray(alerts)) return undefined
  if (components.every(({ type }) => type === EParseTxComponentType.Divider)) return undefined
  return { title: typeof title === 'string' ? title : '', components, alerts: alerts.map(String) }
}
