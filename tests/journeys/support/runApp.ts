import { afterAll } from 'vitest'
import { closePhones } from './openPhone'
import { startApp } from './startApp'

/** The app for all journeys of a file. */
export const runApp = async (options?: Parameters<typeof startApp>[0]) => {
  const app = await startApp(options)
  afterAll(async () => {
    await closePhones()
    await app.stop()
  })
  return app
}
