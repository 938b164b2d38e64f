import { useMemo } from 'react'

const describe = (time: unknown) =>
  typeof time === 'number'
    ? { isEventActive: time > Date.now(), effectiveTime: time }
    : { isEventActive: false, effectiveTime: 0 }

/** Whether an event is still on that ends at `time`, in milliseconds; asked again only for another time. */
export const useEarnEventActive = (time: unknown) => useMemo(() => describe(time), [time])
