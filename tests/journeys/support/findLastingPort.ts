import { createServer } from 'node:http'
import { listen } from '../../../device-host/port/listen'

/** A free port that the system gives nobody else while an app is down: it chooses higher ones. */
export const findLastingPort = async (): Promise<number> => {
  const port = 20_000 + Math.floor(Math.random() * 10_000)
  const held = await listen({ server: createServer(), port }).catch(() => undefined)
  await held?.release()
  return held ? port : findLastingPort()
}
