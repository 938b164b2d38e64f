import { wait } from '@shared/helpers/timingHelpers'
import {
  IP_TABLE_SPEED_TEST_DELAY_MS,
  IP_TABLE_SPEED_TEST_ITERATIONS,
} from '@shared/ipTable/ipTableConstants'

/** The mean of several measurements in milliseconds. Failed ones are infinite and don't count, unless all are. */
export async function testMultipleTimes(measure: () => Promise<number>): Promise<number> {
  const times: number[] = []
  for (let run = 0; run < IP_TABLE_SPEED_TEST_ITERATIONS; run++) {
    if (run > 0) await wait(IP_TABLE_SPEED_TEST_DELAY_MS)
    const ms = await measure()
    if (ms !== Infinity) times.push(ms)
  }
  return times.length > 0 ? times.reduce((sum, ms) => sum + ms, 0) / times.length : Infinity
}
