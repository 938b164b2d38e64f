/**
 * Names the folder and the living host process when endAbandonedChain declines to end a chain.
 */
export class ChainInUse extends Error {
  override readonly name = 'ChainInUse'

  constructor({ stateDir, parent }: { stateDir: string; parent: number }) {
    super(`The test chain in ${stateDir} belongs to process ${parent}, which still runs. Stop that first.`)
  }
}
