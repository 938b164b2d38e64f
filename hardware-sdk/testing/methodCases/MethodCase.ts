/*
 * Builders for the expected parameters, answer and display rows of a method, keyed by method name
 * so that a misspelt name fails to compile.
 */
import { expect } from 'vitest'
import type { chainMethods } from '../../core/methods/index'

type MethodCase = {
  params: object
  answer: unknown
  /** What the device shows, by the values of its rows. */
  shown?: string[]
}

export type MethodCases = Partial<Record<keyof typeof chainMethods, MethodCase>>

/**
 * Takes a count of bytes, not digits: `hex(64)` matches exactly 128 lower-case digits without
 * `0x`.
 */
export const hex = (bytes: number): unknown => expect.stringMatching(new RegExp(`^[\\da-f]{${bytes * 2}}$`))

type Account = { path: string; address: string; publicKey?: string }

export const addressCase = ({ path, address }: Account): MethodCase => ({
  params: { path },
  answer: { path, address },
  shown: [address],
})

/**
 * Sent as a bundle, so the answer is a list, with the key under both names.
 */
export const publicKeyCase = ({ path, publicKey }: Account): MethodCase => ({
  params: { bundle: [{ path }] },
  answer: [{ path, pub: publicKey, publicKey }],
})
