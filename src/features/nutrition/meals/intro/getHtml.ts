/** The coach's HTML isn't sanitised, so only display it where scripts can't run. */
export const getHtml = (fragment: string, bodyStyle = '') => `<!DOCTYPE html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0, user-scalable=no">
<style>
  body { font-family: "Inter", system-ui, sans-serif; margin: 0; overflow-wrap: anywhere; ${bodyStyle} }
  p, li { color: #333333; font-size: 16px; letter-spacing: 0; line-height: 22px; }
  h1, h2 { color: #333333; font-size: 20px; font-weight: 600; letter-spacing: 0; line-height: 27px; }
  img { max-width: 100%; height: auto; }
</style>
</head>
<body>
${fragment}<br><br>
</body>
</html>`;
