/** Answers whatever it is asked by something that does no harm: more of the same, for those who wait for it too. */
export const noopProxy = (answer?: Promise<object>): object =>
  new Proxy(function () {}, {
    get(target, key) {
      if (Object.hasOwn(target, key)) return Reflect.get(target, key);
      if (key === 'then' || key === 'catch' || key === 'finally') return answer?.[key].bind(answer);
      if (key === Symbol.toPrimitive) return () => 0;
      if (key === Symbol.iterator) return () => [].values();
      return typeof key === 'symbol' ? undefined : noopProxy();
    },
    apply: () => noopProxy(Promise.resolve(noopProxy())),
    construct: () => noopProxy(),
  });
