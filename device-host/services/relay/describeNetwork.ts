import { readFile } from 'node:fs/promises'
import { networkInterfaces } from 'node:os'
import type { NetworkEnvironment } from '@platform/ports/hostProtocol'

/** Linux lists its routes with each address as a number in hex, the last byte first. */
const readAddress = (hex: string) => Buffer.from(hex, 'hex').toReversed().join('.')

/** The way out of the network. Other systems than Linux and Android keep theirs elsewhere. */
const findDefaultRoute = async () => {
  const table = await readFile('/proc/net/route', 'utf8').catch(() => '')
  const routes = table.split('\n').map((line) => line.split('\t'))
  const [name, , gateway] = routes.find(([, destination]) => destination === '00000000') ?? []
  return { name, gateway: gateway ? readAddress(gateway) : null }
}

export const describeNetwork = async (): Promise<NetworkEnvironment> => {
  const { name, gateway } = await findDefaultRoute()
  const interfaces = networkInterfaces()
  const addresses = (name && interfaces[name]) || Object.values(interfaces).flat()
  const own = addresses.find((address) => address?.family === 'IPv4' && !address.internal)
  if (!own) return { ipAddress: null, gateway, subnet: null, broadcast: null }
  const mask = own.netmask.split('.').map(Number)
  const broadcast = own.address.split('.').map((byte, index) => Number(byte) | (255 - mask[index]))
  return { ipAddress: own.address, gateway, subnet: own.netmask, broadcast: broadcast.join('.') }
}
