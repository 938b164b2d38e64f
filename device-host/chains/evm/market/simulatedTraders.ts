import { dataSlice, id } from 'ethers'

/** Accounts of nobody, in whose names the past was traded. Each trades with the provider of its row. */
export const simulatedTraders: readonly (readonly string[])[] = ['first', 'second'].map((row) =>
  Array.from({ length: 6 }, (_, place) => dataSlice(id(`${row} row's simulated trader ${place}`), 12)),
)

export const isSimulatedTrader = (address: string): boolean =>
  simulatedTraders.some((row) => row.includes(address))
