import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSpotlightPersistAtom, type ESpotlightTour } from '@background/states/atoms'

/** Whether the user has seen a guide, and the way to say so. One that isn't in the list counts as seen. */
export function useSpotlight(tourName: ESpotlightTour) {
  const [{ data }] = useSpotlightPersistAtom()
  const tourVisited = useCallback(
    (manualTimes?: number) => {
      void backgroundApiProxy.serviceSpotlight.updateTourTimes({ tourName, manualTimes })
    },
    [tourName],
  )
  return { isFirstVisit: data[tourName] === 0, tourTimes: data[tourName] ?? 0, tourVisited }
}
