/**
 * Tells the user which process holds the port, or just that another program does if none was
 * found.
 */
export class PortTaken extends Error {
  override readonly name = 'PortTaken'

  constructor({ port, holder }: { port: number; holder: { pid: number; command: string } | undefined }) {
    const who = holder ? `process ${holder.pid} (${holder.command})` : 'another program'
    super(`Port ${port} is taken by ${who}. Stop it, or start on another port with PORT=…`)
  }
}
