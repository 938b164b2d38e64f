// Tests ask nobody outside. Where such names aren't answered, each question holds one of the few threads
// that also look up this machine's own name, and whatever needs them waits.
import dns from 'node:dns'

const { lookup } = dns
dns.lookup = Object.assign((hostname, ...rest) => {
  if (/^(localhost|[\d.]+|.*:.*)$/.test(hostname)) return lookup(hostname, ...rest)
  const error = new Error(`getaddrinfo ENOTFOUND ${hostname}`)
  setImmediate(rest.at(-1), Object.assign(error, { code: 'ENOTFOUND', syscall: 'getaddrinfo', hostname }))
}, lookup)
