/** Asks again and again, with ever longer pauses, until `ask` gives true or nobody wants to know any more. */
export async function askUntil(ask: () => Promise<boolean>, isWanted: () => boolean) {
  for (let pause = 2000; isWanted() && !(await ask()); pause = Math.min(pause * 1.2, 60_000))
    await new Promise(resolve => setTimeout(resolve, pause))
}
