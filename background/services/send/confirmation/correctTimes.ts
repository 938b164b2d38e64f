import { EParseTxComponentType } from '@shared/enums/txDisplay'
import type { TxDisplay } from '@shared/types/txDisplay'

const noEnd = String(2n ** 48n - 1n)

/** Contracts count in seconds. What a site gives them in milliseconds reads like a near date, and is none. */
export const correctTimes = (told: TxDisplay, checkIsGiven: (time: number) => boolean): TxDisplay => ({
  ...told,
  components: told.components.map((component) => {
    if (component.type !== EParseTxComponentType.DateTime) return component
    const time = Number(component.value)
    return time >= 1e10 && checkIsGiven(time) ? { ...component, value: noEnd } : component
  }),
})
