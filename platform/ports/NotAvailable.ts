/** What was asked for can't be done on this device, or was refused by it. */
export class NotAvailable extends Error {
  override readonly name = 'NotAvailable'
  readonly facility: string

  constructor({ facility, reason }: { facility: string; reason?: string }) {
    super(`${facility}: not available${reason ? ` (${reason})` : ''}`)
    this.facility = facility
  }
}
