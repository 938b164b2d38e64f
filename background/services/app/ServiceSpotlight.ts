import { spotlightPersistAtom } from '@background/states/atoms'
import type { ESpotlightTour } from '@background/states/atoms'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

/** Alerts that are no tour count under a key of their own. */
type TourName = ESpotlightTour | (string & {})

/** How often the user has seen each guide and notice, so that none comes back. */
export class ServiceSpotlight extends ServiceBase {
  @backgroundMethod()
  async isVisited(tourName: TourName): Promise<boolean> {
    const { data } = await spotlightPersistAtom.get()
    return (data[tourName] ?? 0) > 0
  }

  @backgroundMethod()
  async firstVisitTour(tourName: TourName): Promise<void> {
    await this.updateTourTimes({ tourName })
  }

  @backgroundMethod()
  async updateTourTimes({
    tourName,
    manualTimes = 1,
  }: {
    tourName: TourName
    manualTimes?: number
  }): Promise<void> {
    await spotlightPersistAtom.set(({ data }) => ({
      data: { ...data, [tourName]: (data[tourName] ?? 0) + manualTimes },
    }))
  }
}
