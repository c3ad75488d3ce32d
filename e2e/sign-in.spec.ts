/*
 * Walks through the ways into the app: password, e-mailed code, authenticator code, password
 * reset, magic link and Google login, along with choosing between two coaches and reading the
 * legal texts. Most tests open the login page, act as the user would and take a text of the
 * signed-in app as proof of success. Codes and links come from the demo backend's store or its
 * mail page. Errors expected from rejected logins are declared per group, so they don't apply to
 * the other tests.
 */
import {expect, test} from './fixtures';

test.describe('with a code sent by e-mail', () => {
  // The server's responses to a missing and to a wrong code.
  test.use({expectedErrors: [/status of 40[01]/]});

  test('the last digit submits the code, after a wrong code and a second e-mail', async ({page, signIn, backend}) => {
    await page.goto('/');
    await signIn('code@demo.test');
    const code = page.getByLabel(/6-digit verification code/);
    // Typing goes to whichever element has the focus, so this has to hold before the digits are
    // sent. The same applies after the second e-mail.
    await expect(code).toBeFocused();
    await page.keyboard.type('000000');
    await expect(page.getByText('The code did not match')).toBeVisible();

    await page.getByRole('button', {name: 'Resend email'}).click();
    await expect(page.getByText('Check your inbox')).toBeVisible();
    await expect(code).toBeFocused();
    // Read only after "Check your inbox" has appeared, so that the second e-mail has been sent. No
    // button is pressed: the last digit has to submit.
    await page.keyboard.type(backend.store().mails[0]!.code!);
    await expect(page.getByText(/Lena/).first()).toBeVisible();
  });
});

test.describe('with an authenticator app', () => {
  test.use({expectedErrors: [/status of 400/]});

  test('a pasted code with spaces is accepted', async ({page, context, signIn}) => {
    // The page writes the code to the clipboard itself, which needs this permission.
    await context.grantPermissions(['clipboard-read', 'clipboard-write']);
    await page.goto('/demo');
    const code = await page.locator('strong').first().innerText();
    await page.goto('/');
    await signIn('authenticator@demo.test');
    await expect(page.getByLabel(/from your authenticator app/)).toBeFocused();
    // A code of 123456 becomes " 123 456 ", with spaces around and between the halves.
    await page.evaluate(text => navigator.clipboard.writeText(text), ` ${code.slice(0, 3)} ${code.slice(3)} `);
    await page.keyboard.press('ControlOrMeta+V');
    await expect(page.getByText(/Ravi/).first()).toBeVisible();
  });
});

test('the terms and the privacy notice can be read before signing in, on pages without access to a login', async ({
  page,
}) => {
  await page.goto('/');
  for (const title of ['Terms and Conditions', 'Privacy Notice']) {
    await page.getByText(title).click();
    await expect(page.frameLocator('iframe').getByRole('heading', {name: title})).toBeVisible();
    // The notice's frame is taken as the last one on the page. Reading `localStorage` there has to
    // throw, because a sandboxed frame without an origin of its own may not use storage.
    await expect(
      page
        .frames()
        .at(-1)!
        .evaluate(() => localStorage.length),
    ).rejects.toThrow('sandboxed');
    await page.goBack();
  }
});

test.describe('when the server rejects a login', () => {
  // Ending a login reloads the page, which aborts pending requests.
  test.use({expectedErrors: [/status of 401|^\[report /]});

  test('the button stays in place after a wrong password', async ({page, backend, signIn}) => {
    await page.goto('/');
    await signIn('client@demo.test', 'wrong');
    await expect(page.getByText('do not match')).toBeVisible();
    const button = page.getByTestId('loginButton');
    // Measured while the error message is showing. The second attempt hides the message, and the
    // button must not jump into the space.
    const place = (await button.boundingBox())!;
    // The slow answer gives time to measure the button before a new error message appears.
    backend.faults.add({match: '/login/password', delay: 1000});
    await button.click();
    await expect(page.getByText('do not match')).toBeHidden();
    // With 0 digits the positions may differ by less than half a pixel.
    expect((await button.boundingBox())!.y).toBeCloseTo(place.y, 0);
  });

  test('the login screen explains once why the user was signed out', async ({page, backend, signIn}) => {
    await page.goto('/');
    await signIn();
    await expect(page.getByText('Hey Maja!')).toBeVisible();
    backend.store().generation++; // ends all logins
    await page.getByRole('tab', {name: 'You'}).click();
    await page.getByRole('button', {name: 'Settings'}).click();
    await page.getByRole('button', {name: 'Membership'}).click();
    const reason = page.getByText('Your login is no longer valid');
    await expect(reason).toBeVisible();
    await page.reload();
    // Wait for the login screen first, since the message would also be missing from a page that is
    // still loading.
    await expect(page.getByTestId('loginButton')).toBeVisible();
    await expect(reason).toBeHidden();
  });
});

test('a client of two coaches has to select one to sign in', async ({page, signIn}) => {
  await page.goto('/');
  await signIn('two-coaches@demo.test');
  await expect(page.getByRole('button', {name: 'North Peak Coaching'})).toBeVisible();
  // Leaving without a choice must not sign the client in, so the second login has to offer the
  // coaches again.
  await page.reload();
  await signIn('two-coaches@demo.test');
  await page.getByRole('button', {name: 'North Peak Coaching'}).click();
  await expect(page.getByText(/Ida/).first()).toBeVisible();
});

test('a forgotten password can be reset with the link from the e-mail', async ({page, signIn}) => {
  await page.goto('/');
  await page.getByRole('button', {name: 'Forgot password?'}).click();
  await page.getByLabel('Email').last().fill('client@demo.test');
  await page.keyboard.press('Enter');
  await expect(page.getByText("You'll receive a reset link")).toBeVisible();

  await page.goto('/demo/mail');
  await page.getByRole('link', {name: 'Reset password'}).click();
  await page.getByLabel('New password').fill('my new password');
  await page.getByRole('button', {name: 'Save'}).click();
  await page.getByRole('link', {name: 'Open the app'}).click();
  await signIn('client@demo.test', 'my new password');
  await expect(page.getByText(/Maja/).first()).toBeVisible();
});

// An account with one coach goes straight into the app, whereas one with two first has to show the
// choice.
for (const {email, firstText} of [
  {email: 'client@demo.test', firstText: /Maja/},
  {email: 'two-coaches@demo.test', firstText: /North Peak Coaching/},
]) {
  test(`a magic link signs in ${email}`, async ({page}) => {
    await page.request.post('/demo/magic-link', {form: {account: `EU ${email}`}});
    await page.goto('/demo/mail');
    await page.getByRole('link', {name: 'Open in the browser'}).click();
    await expect(page.getByText(firstText).first()).toBeVisible();
    // A token left in the address would end up in the browser history.
    expect(page.url()).not.toContain('access_token');
  });
}

test('a Google login works only for known accounts', async ({page}) => {
  await page.goto('/');
  const signInAs = async (name: RegExp) => {
    // Start waiting before the click, as the popup may open before a later listener is in place.
    const opened = page.waitForEvent('popup');
    await page.getByRole('button', {name: 'Google'}).click();
    await (await opened).getByRole('button', {name}).click();
  };
  // The refused attempt comes first and must leave the login page usable for the next one.
  await signInAs(/without an account/);
  await expect(page.getByText('No account found for this login')).toBeVisible();
  await signInAs(/client@demo\.test/);
  await expect(page.getByText(/Maja/).first()).toBeVisible();
});
