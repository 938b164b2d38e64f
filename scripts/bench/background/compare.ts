const median = (times: number[]) =>
  times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] ?? Number.NaN

async function time(run: () => Promise<unknown>): Promise<number> {
  const start = performance.now()
  await run()
  return performance.now() - start
}

export type Work = {
  /** Not measured, before each round of either. */
  prepare?: () => unknown
  ours: () => Promise<unknown>
  /** The same by the library alone. */
  bare: () => Promise<unknown>
  /** Of which ours spends so much on waiting for the screens. */
  pauseMs?: number
  rounds?: number
}

/** Medians in milliseconds. One after the other, so that a busy machine slows both alike. */
export async function compare({ prepare, ours, bare, pauseMs = 0, rounds = 7 }: Work) {
  const times = { ours: [] as number[], bare: [] as number[] }
  for (let round = -1; round < rounds; round++) {
    await prepare?.()
    const bareMs = await time(bare)
    const oursMs = (await time(ours)) - pauseMs
    // The first round warms the compiler.
    if (round < 0) continue
    times.bare.push(bareMs)
    times.ours.push(oursMs)
  }
  const [ms, bareMs] = [median(times.ours), median(times.bare)]
  return { ms, bareMs, ratio: ms / bareMs }
}
