// The same page is the wallet and, in its frames, the chart.
await(window.parent === window ? import('./wallet') : import('./frame'))
