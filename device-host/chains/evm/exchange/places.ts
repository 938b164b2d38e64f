/** Every test chain has this contract. It gives a contract an address that follows from the contract alone. */
export const deployer = '0x4e59b44847b379578588920ca78fbf26c0b4956c'

/** An account of nobody, for which the test chain lets the host act. */
export const keeper = '0x000000000000000000000000000000000e8c4a49'

/** Where the exchange's contracts lie, on every chain and after every start: see `deployments`. */
export const places = {
  wrappedCoin: '0x29f9484dd5b678b8d44ba88ea6bdd86895a1586f',
  dollar: '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad',
  gold: '0x0b095bc503caee9c560e6f58da009fad276d4123',
  euro: '0x1ba41d75f4e75f1df105e5eb91792783aaf6c379',
  harbour: {
    factory: '0xb6b774cb6667cbfce5eeeaa5a27d5fbfb9e0083b',
    router: '0x456bad2ce022f991cc180f03c9fa3fedbe501e23',
    coinPool: '0x82a7d48caa9d01d453bfb4cc8ac6d107fff8aee3',
    goldPool: '0x43163f9c2a94488525da4bedcbe28c6c74ff3937',
    euroPool: '0x043c41884233de8d2f960ed318477f8861fc1111',
  },
  meadow: {
    factory: '0xef5c76a993ddc07498067d9c0383d72a70c7ee29',
    router: '0x3e5f630d04e4a15b9628db254cd14284f969e865',
    coinPool: '0x09b4a9474e1f6ed54b92cc5e6e7c06e37f946a9a',
    goldPool: '0x03ddf9e4e0d32f827f1d14e01e536e0f2cde319c',
  },
  authentication: '0x6f4eb4c9560234d6fa03c86fa0410e41c5faf4d3',
  settlement: '0xb787fce321eb348f0f087f95433cbe942f4585bb',
  /** The settlement's own contract, which moves what is paid. */
  relayer: '0x34179faf75500f79fc71f6dbc659a9f3652c7b10',
}
