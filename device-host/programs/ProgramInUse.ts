/**
 * Stops a start while the host that recorded the home's program still runs.
 */
export class ProgramInUse extends Error {
  override readonly name = 'ProgramInUse'

  constructor({ home, parent }: { home: string; parent: number }) {
    super(`${home} belongs to process ${parent}, which still runs. Stop that first.`)
  }
}
