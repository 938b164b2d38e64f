import { spawn } from 'node:child_process'
import type { ChildProcess } from 'node:child_process'

/**
 * A host that is killed can't end what it started. A shell of its own waits at a pipe, which the system closes with
 * the host, however that ended.
 */
export const endWithHost = (child: ChildProcess): void => {
  if (!child.pid) return
  const guard = spawn('sh', ['-c', 'cat; kill "$0"', String(child.pid)], {
    stdio: ['pipe', 'ignore', 'ignore'],
    // Else Ctrl-C would end it, too.
    detached: true,
  })
  // Without a shell, the next start ends what is left.
  guard.on('error', () => undefined)
  guard.unref()
  child.once('exit', () => guard.kill('SIGKILL'))
}
